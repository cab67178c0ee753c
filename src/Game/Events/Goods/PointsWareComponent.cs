/*
 * Draws event points as a ware, with the rewards they help to pay for above them. SetInfo runs
 * FindPaid on one graph with the present points, with the added points and, if needed, without a
 * limit, and shows the differences between the results.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Graphs;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Events.Goods;

/// <summary>
/// Points of an event on a counter. Above them are the rewards for which they would be enough together with those that the player has, or else the
/// next reward.
/// </summary>
internal sealed class PointsWareComponent : WindowComponent
{
    private const float RewardSize = 44, LeastWare = 110;
    private const int MostRewards = 3;

    private readonly WareComponent ware = new();
    private readonly TextComponent title = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(RewardSize), layout = new LineLayout(false, 4, Align.Center),
    };

    public PointsWareComponent()
    {
        layout = new LineLayout(true, 2, Align.End);
        Add(title);
        Add(rewards);
        Add(ware.MinHeight(LeastWare).Grow());
    }

    public void SetInfo(CurrentEvent current, CargoTO points)
    {
        ware.SetInfo(points, isThere: true);
        var (graph, have) = (ChallengeGraph.Of(current), current.progress.points);
        var owned = graph.FindPaid(have);
        // Rewards already within reach are removed, so only those that the ware adds remain, at
        // most three. If the first search finds A and the second finds A and B, only B is shown.
        var more = graph.FindPaid(have + CraftManager.GetGiftValue(points)).Except(owned).Take(MostRewards).ToArray();
        // If the ware adds no reward, a search without a point limit supplies a single one beyond
        // the present reach. If that is empty too, the title and the list are hidden.
        var shown = more.Length > 0 ? more : [.. graph.FindPaid(int.MaxValue).Except(owned).Take(1)];
        title.SetText(more.Length > 0 ? "Event|PaysFor" : "Event|LeadsTo");
        title.active = rewards.active = shown.Length > 0;
        rewards.Fill<RewardItemComponent>(shown.Length,
            (item, index) => item.SetInfo(shown[index].cargo, more.Length > 0 ? RewardState.Shown : RewardState.Far));
    }
}
