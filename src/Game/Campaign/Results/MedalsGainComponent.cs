using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>The medals of a map, with an animation for new ones.</summary>
internal sealed class MedalsGainComponent : WindowComponent, ICountedUp
{
    private const float MedalSize = 48, Pause = 0.25f;
    private const string Medal = "icon/medal";

    private static readonly Color missing = Color.black.WithAlpha(0.16f);

    /// <summary>The slots in which new medals appear.</summary>
    private readonly List<Group> places = [];

    public MedalsGainComponent(AIComplexity before, AIComplexity now)
    {
        layout = LineLayout.Column(0, Align.Center);
        purpose = () => ("Campaign|Medals", "Campaign|MedalsText");
        var row = Add(new Group { layout = LineLayout.Row(0) }.Align(Align.Center));
        foreach (var difficulty in MapPointsModule.complexityTypes)
        {
            var place = AddPlace(row, isWon: difficulty <= before);
            if (difficulty > before && difficulty <= now) places.Add(place);
        }
        var title = Add(new TextComponent { role = GainComponent.captionRole, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        title.SetText(places.Count switch { 0 => "Campaign|Medals", 1 => "Campaign|NewMedal", _ => "Campaign|NewMedals" });
        this.Align(Align.Center);
    }

    public void CountUp(bool isCounting)
    {
        foreach (var (index, place) in places.Index())
            if (place.Children.Count == 1) place.AddPart(new LandingMedalComponent(isCounting ? index * Pause : 0) { picture = Medal });
    }

    private static Group AddPlace(Group row, bool isWon)
    {
        var place = row.Add(new Group().Size(MedalSize, MedalSize));
        place.Add(new ImageComponent { picture = Medal, color = isWon ? Color.white : missing });
        return place;
    }
}

/// <summary>A new medal that appears enlarged, and shrinks into its place with a chime.</summary>
/// <param name="delay">Seconds until the medal comes.</param>
internal sealed class LandingMedalComponent(float delay) : ImageComponent
{
    private const float FallTime = 0.35f, FirstScale = 3.2f;

    private float time = -delay;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (time >= FallTime) return;
        time += Frame.UnscaledDeltaTime;
        if (time >= FallTime) AddPart(new SuccessPictureComponent(picture));
    }

    protected override void Draw(Painter painter)
    {
        if (time is < 0 or >= FallTime) return;
        var part = Ease.InQuad(time / FallTime);
        var scale = float.Lerp(FirstScale, 1, part);
        painter.Push(Transform2D.From(size / 2 * (1 - scale), new(scale, scale), 0), part);
        base.Draw(painter);
        painter.Pop();
    }
}
