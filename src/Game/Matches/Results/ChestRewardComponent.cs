using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>The chest that a match has brought. It can hardly wait to be opened.</summary>
internal sealed class ChestRewardComponent : ButtonComponent, ICountedUp
{
    private const float HopPause = 1.2f;

    private readonly Group place = new();
    private readonly TextComponent title = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private TrophyComponent? chest;
    private float toHop = HopPause;
    private bool isOpened;

    /// <param name="info">None for a kind that only a newer game knows.</param>
    public ChestRewardComponent(ChestInfo? info)
    {
        picture = info?.iconResource ?? "icon/chest";
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(true, 0, Stage.Windows.Align.Center), 0);
        Add(place.Size(1.5f * GainComponent.PictureSize, 1.5f * GainComponent.PictureSize).Align(Stage.Windows.Align.Center));
        Add(title).SetText(info?.title ?? "Gain|Chest");
        this.MinWidth(GainComponent.Width).MaxWidth(GainComponent.Width).Align(Stage.Windows.Align.Center);
    }

    public PictureId picture { get; }

    public void CountUp(bool isCounting) => chest ??= place.AddPart(new TrophyComponent(picture));

    /// <summary>What was in it is in the player's pockets.</summary>
    public void SetOpened()
    {
        isOpened = true;
        SetCallback(null);
        CountUp(isCounting: false);
        chest!.look = Look.Grey;
        title.SetText("Gain|Opened");
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (chest == null || isOpened || (toHop -= Frame.UnscaledDeltaTime) > 0) return;
        toHop = HopPause;
        chest.motion.Hop();
    }
}
