using KX;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Shows a new card together with a few other rewards, so that they need only one page.</summary>
internal sealed class StepCombinedComponent : RevealStep
{
    /// <summary>The maximum number of rewards that fit below the card.</summary>
    public const int Most = 5;

    private const float CellWidth = 96;

    private readonly StepCardsComponent card;
    private readonly RewardGroupComponent rewards;
    private readonly int count;

    public StepCombinedComponent(DropEntry card, DropEntry[] others)
    {
        (this.card, count) = (new(card) { isWide = true, padding = 0 }, others.Length);
        layout = LineLayout.Column(Theme.smallGap);
        padding = roomForButtons;
        Add(this.card.Grow());
        rewards = Add(new RewardGroupComponent(others, CellWidth)).Align(Align.Center);
        foreach (var (seconds, show) in rewards.moments) At(seconds, show);
    }

    public override int thingCount => count + card.thingCount;
    public override Color shine => card.shine;
    public override Vector2 focus => card.position + card.focus;
    public override bool isWaiting => isRevealed && card.isWaiting;

    protected override float length => rewards.length;

    public override void Finish()
    {
        base.Finish();
        card.Finish();
    }

    /// <summary>Hides the other rewards if the window has become too low. The player still receives them.</summary>
    protected override void ArrangeParts()
    {
        rewards.active = !WindowSystem.isScreenLow;
        base.ArrangeParts();
    }
}
