using KX;
using VL2.Learning;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Graphs;

/// <summary>Draws the rewards of an event and the ways between them.</summary>
internal sealed class ChallengeGraphComponent : GraphComponent<ChallengeNode, ChallengeGraphItemComponent>
{
    private const float LeastSide = 83, Largest = 1.35f;

    /// <summary>The number of the event.</summary>
    public int number { get; set; }

    protected override void Prepare(ChallengeGraphItemComponent item) => item.take.SetCallback(() => Take(item));

    /// <summary>Places a reward where the ways lead to it, and its price below.</summary>
    protected override void Place(ChallengeGraphItemComponent item, Vector2 middle, float side)
    {
        var scale = float.Clamp(side / LeastSide, 1, Largest);
        item.scale = Vector2.one * scale;
        item.Arrange(new(middle.x - ChallengeGraphItemComponent.Width * scale / 2, middle.y - ChallengeGraphItemComponent.RewardSize * scale / 2,
            ChallengeGraphItemComponent.Width, ChallengeGraphItemComponent.RewardSize + ChallengeGraphItemComponent.PriceHeight));
    }

    private void Take(ChallengeGraphItemComponent item) => new Purchase<TakeChallengeStepCargoResponseTO>(item.take)
    {
        request = answer => NetworkManager.TakeChallengeGraph(number, item.node!.id, answer),
        drops = data => data.drops,
    }.Start(hasWorked =>
    {
        if (hasWorked) Celebrate(item);
    });
}
