using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>Souls of one hero. They flock to them, and bring the next level nearer.</summary>
internal sealed class StepSoulsComponent : StepThingComponent
{
    private const int Most = 14;
    private const float FirstSoul = 0.2f, Pause = 0.06f, FlightTime = 0.8f;

    private readonly GrowthComponent growth;

    public StepSoulsComponent(DropEntry entry) : base(entry, MakePortrait(entry), unveiling: 0.6f)
    {
        AddWords(TextRole.Title).SetText("Reveal|SoulsOf", Localization.Get(entry.hero!.GetTitle()));
        growth = words.Add(GrowthComponent.OfSouls(entry));
    }

    protected override float length => base.length + Theme.countTime;

    protected override void ShowWords()
    {
        base.ShowWords();
        growth.Grow();
    }

    protected override void DrawOver(Painter painter)
    {
        for (var i = 0; i < int.Min(entry.count, Most); i++)
            if ((time - FirstSoul - i * Pause) / FlightTime is > 0 and < 1 and var way)
                DrawSoul(painter, way, side: i % 2 == 0 ? 1 : -1, width: 60 + i * 47 % 200);
    }

    /// <summary>From the chest in an arc to the hero, smaller and smaller.</summary>
    private void DrawSoul(Painter painter, float way, int side, float width)
    {
        var picture = painter.pictures.Get("effect/ghost");
        var place = Vector2.Lerp(new(size.x / 2, size.y), focus, way * way) + new Vector2(side * width * MathF.Sin(way * MathF.PI), 0);
        var drawn = picture.size * (1.7f - way);
        painter.Draw(picture, new(place.x - drawn.x / 2, place.y - drawn.y / 2, drawn.x, drawn.y), Color.white.WithAlpha(1 - way * way * way),
            Color.Lerp(shine, Color.white, 0.5f));
    }

    private static PortraitComponent MakePortrait(DropEntry entry)
    {
        var portrait = new PortraitComponent();
        portrait.SetHero(entry.hero!.GetLook());
        return portrait;
    }
}
