using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Closed chests that wait to be opened, all with one press.</summary>
internal sealed class StepChestComponent : RevealStep
{
    /// <summary>Seconds in which the second press of a double click doesn't skip what the first one has begun.</summary>
    private const float DoubleClickTime = 0.35f;

    private readonly ChestsComponent chests;
    private float openedAt = float.PositiveInfinity;

    public StepChestComponent(ChestInfo[] infos, ChestsComponent chests)
    {
        this.chests = chests;
        layout = LineLayout.Column(Theme.gap);
        padding = Theme.screenMargin;
        Add(new Group().Grow());
        var title = Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        if (infos.Length == 1) title.SetText(infos[0].GetTitle());
        else title.SetText("Reveal|Chests", infos.Length);
        Add(new Group().Grow(6));
    }

    public override int thingCount => 0;
    public override LocalizationKey action => "Reveal|Open";
    public override bool isWaiting => float.IsPositiveInfinity(openedAt);
    public override bool isOver => time >= openedAt + chests.openTime;

    protected override float length => 0;

    public override bool LeadOn()
    {
        if (!isWaiting) return time > openedAt + DoubleClickTime; // players who can't wait don't have to
        openedAt = time;
        chests.Open();
        return false;
    }
}
