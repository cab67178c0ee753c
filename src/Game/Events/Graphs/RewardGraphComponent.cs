using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Learning;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Graphs;

/// <summary>Draws the graph of an event's rewards.</summary>
internal sealed class RewardGraphComponent : GraphComponent<ChallengeNode, RewardGraphItemComponent>
{
    private const float MinSide = 83, Largest = 1.35f, MainScale = 1.3f;

    /// <summary>The id of the event.</summary>
    public int number { get; set; }

    /// <summary>Called when the player presses a reward that requires the pass, to draw attention to the pass.</summary>
    public Action? onLocked { get; init; }

    protected override void Prepare(RewardGraphItemComponent item)
    {
        item.take.SetCallback(() => Take(item));
        item.onLocked = onLocked;
    }

    /// <summary>Places a reward at its node, with the price below.</summary>
    protected override void Place(RewardGraphItemComponent item, Vector2 middle, float side)
    {
        var scale = float.Clamp(side / MinSide, 1, Largest) * (item.node!.isMain ? MainScale : 1);
        item.scale = Vector2.one * scale;
        item.Arrange(new(middle.x - RewardGraphItemComponent.Width * scale / 2, middle.y - RewardGraphItemComponent.RewardSize * scale / 2,
            RewardGraphItemComponent.Width, RewardGraphItemComponent.RewardSize + RewardGraphItemComponent.PriceHeight));
    }

    private void Take(RewardGraphItemComponent item) => new Purchase<TakeChallengeStepCargoResponseTO>(item.take)
    {
        request = callback => NetworkManager.TakeChallengeGraph(number, item.node!.id, callback),
        drops = data => data.drops,
    }.Start(hasWorked =>
    {
        if (hasWorked) Celebrate(item);
    });
}

/// <summary>A reward with its price. If the reward is unlocked, the price is a button that buys it, or shows where to get missing points.</summary>
internal sealed class RewardGraphItemComponent : WindowComponent, IGraphItem<ChallengeNode>
{
    public const float Width = 110, RewardSize = 62, PriceHeight = 38;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly PricePartComponent price = new();

    public RewardGraphItemComponent()
    {
        layout = LineLayout.Column(0);
        Add(reward.MinHeight(RewardSize).Align(Align.Center));
        var place = Add(new Group().Height(PriceHeight));
        place.Add(take.MinHeight(PriceHeight).Padding((10, 0, 10, 7)).Align(Align.Center));
        place.Add(price.Align(Align.Center));
    }

    public ChallengeNode? node { get; private set; }

    /// <summary>The button with the price. It is visible while the reward is unlocked and not taken.</summary>
    public CostButtonComponent take { get; } = new();

    /// <inheritdoc cref="RewardGraphComponent.onLocked"/>
    public Action? onLocked { get; set; }

    public void SetInfo(ChallengeNode node)
    {
        this.node = node;
        reward.onExplained = node.needsPass ? () => onLocked?.Invoke() : null;
        reward.SetInfo(node.cargo, GetState(node), () => take.OnClick());
        take.active = node is { isUnlocked: true, isReached: false };
        take.SetColor(node.isAffordable ? Theme.good : null);
        take.SetInfo(node.cost);
        price.active = !take.active && !node.isReached;
        price.SetInfo(PricePart.Of(node.cost)[0], isAffordable: true);
    }

    private static RewardState GetState(ChallengeNode node) => node switch
    {
        { isReached: true } => RewardState.Taken,
        { needsPass: true } => RewardState.Locked,
        { isAffordable: true } => RewardState.Ready,
        { isUnlocked: true } => RewardState.Next,
        _ => RewardState.Far,
    };
}
