/*
 * Lays out the reward graph of an event between a hint above and the pass offer below. SetInfo
 * builds a new ChallengeGraph from the current event and hands it to the graph component, which
 * handles the taking of rewards itself. The two lower parts are linked by onLocked: pressing a
 * reward that needs the pass makes the offer hop.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Graphs;

/// <summary>The graph of an event's rewards, with the event's pass below.</summary>
internal sealed class EventGraphComponent : EventComponent
{
    private const float RowHeight = 97, Side = 10, HintWidth = 620;

    private readonly PanelComponent panel = new() { padding = (Theme.gap, 8, Theme.gap, 12) };
    private readonly TextComponent hint = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly PanelComponent board = new(PanelKind.Wood) { padding = (Side, 0, Side, 24) };
    private readonly RewardGraphComponent graph;
    private readonly RoadOfferComponent pass = new();

    public EventGraphComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(panel.MaxWidth(HintWidth).Align(Align.Start)).Add(hint);
        Add(board.Grow()).Add(graph = new() { onLocked = () => pass.motion.Hop() });
        Add(pass);
    }

    public override void SetInfo(CurrentEvent current)
    {
        var rewards = ChallengeGraph.Of(current);
        hint.SetText("Event|GraphOfTrials");
        panel.active = current.rules.heroChallenges != null; // other events explain in their description how to earn points
        board.color = current.color;
        // Sent to the server with the node's id when a reward is taken, so it must belong to the
        // same event as the graph set below.
        graph.number = current.number;
        // Reserves height per row of the graph, so that a tall graph is not squeezed: 4 rows need
        // at least 4 × 97 = 388.
        graph.MinHeight(rewards.size.y * RowHeight);
        graph.SetGraph(rewards);
        // Without a pass in the rules there is nothing to sell, and the component shows the
        // description from OwnedEventPassReminder instead.
        pass.SetInfo(current.rules.pass == null ? OwnedEventPassReminder.Describe(current) : Describe(current, current.rules.pass));
    }

    private static RoadOffer Describe(CurrentEvent current, ProductTO pass)
        => new("Event|Pass", [CraftManager.MakeCargo(GiftType.EventPass, current.number, 0)], 0, pass.price!,
            button => PurchasesManager.Buy(button, pass.id))
        {
            words = "Event|PassOfGraph",
            morePoints = current.morePointsWithPass,
            moreTokens = current.moreTokensWithPass,
            gift = SocialUtils.player.challenges.passGift,
            waiting = current.rules.passBuyTokensNow is > 0 and var tokens
                ? [CraftManager.MakeCargo(GiftType.ChallengeToken, current.number, tokens)] : [],
        };
}
