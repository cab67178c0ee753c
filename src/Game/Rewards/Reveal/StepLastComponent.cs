using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A summary of the rewards at the end of a reveal. It also contains rewards that no earlier step has shown.</summary>
internal sealed class StepLastComponent : RevealStep
{
    private const float LargeCell = 150;

    private readonly int seen;
    private readonly DropEntry[] entries;
    private readonly RewardGroupComponent rewards;

    /// <param name="seen">The number of rewards that earlier steps have shown.</param>
    public StepLastComponent(DropEntry[] entries, int seen)
    {
        (this.entries, this.seen) = (entries, seen);
        layout = LineLayout.Column(Theme.gap, Align.Center);
        padding = roomForButtons;
        Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 2, bestFit = true }).SetText("Reveal|Sum");
        rewards = new(entries, LargeCell);
        Add(new ScrollComponent(rewards).Align(Align.Center));
        foreach (var (seconds, show) in rewards.moments) At(seconds, show);
        if (entries.Length <= RewardGroupComponent.MaxPerRow) Explain(this, entries, length); // several rows need all the room
    }

    public override int thingCount => entries.Length - seen;
    public override Color shine => ShineColors.Of(entries[^1]);

    protected override float length => rewards.length;
}
