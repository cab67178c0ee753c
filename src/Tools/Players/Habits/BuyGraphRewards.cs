using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Tools.Players.Habits;

/// <summary>
/// Buys rewards in an event's reward graph with the event's points, the cheapest first. Also buys the event's pass, once half of the free rewards are
/// taken.
/// </summary>
internal sealed class BuyGraphRewards : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var occurrence in player.GetEvents().Where(occurrence => occurrence.rules.graph != null).ToArray())
        {
            var rules = player.FindEvent(occurrence.rules.number)!;
            BuyPass(player, occurrence, rules);
            while (FindNext(player, occurrence) is { } next)
            {
                var nodes = player.FindEvent(occurrence.rules.number)!.graph!.levels!.SelectMany(level => level.nodes!);
                player.Take([nodes.First(node => node.id == next).cargo], Calls.Events.TakeGraphReward,
                    new TakeChallengeGraphCargoTO { challengeId = occurrence.rules.number, nodeId = next });
            }
        }
    }

    private static int? FindNext(Player player, EventOccurrence occurrence)
    {
        var progress = player.person.ReadProgress(occurrence);
        return occurrence.rules.graph!.GetPlaces()
            .Where(numberedNode => !progress.nodes.Contains(numberedNode.number) && numberedNode.before.All(progress.nodes.Contains)
            && (!numberedNode.node.pass || progress.hasPass) && numberedNode.node.points <= progress.passPoints)
            .MinBy(numberedNode => numberedNode.node.points)?.number;
    }

    private static void BuyPass(Player player, EventOccurrence occurrence, ChallengeItemTO rules)
    {
        if (!player.kind.buysPass || !player.person.season.hasPass || rules.pass is not { } pass) return;
        var (free, gems) = (occurrence.rules.graph!.GetPlaces().Count(place => !place.node.pass), occurrence.rules.pass!.CountOf<Gems>());
        if (player.person.ReadProgress(occurrence).nodes.Count >= free / 2 && player.GetBalance(Currency.Gems) >= gems)
            player.Buy(pass);
    }
}
