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
        foreach (var days in player.GetEvents().Where(days => days.rules.graph != null).ToArray())
        {
            var rules = player.FindEvent(days.rules.number)!;
            BuyPass(player, days, rules);
            while (FindNext(player, days) is { } next)
            {
                var nodes = player.FindEvent(days.rules.number)!.graph!.levels!.SelectMany(level => level.nodes!);
                player.Take([nodes.First(node => node.id == next).cargo], Calls.Events.TakeGraphReward,
                    new TakeChallengeGraphCargoTO { challengeId = days.rules.number, nodeId = next });
            }
        }
    }

    private static int? FindNext(Player player, EventOccurrence days)
    {
        var progress = player.person.ReadProgress(days);
        return days.rules.graph!.GetPlaces()
            .Where(numberedNode => !progress.nodes.Contains(numberedNode.number) && numberedNode.before.All(progress.nodes.Contains)
            && (!numberedNode.node.pass || progress.hasPass) && numberedNode.node.points <= progress.passPoints)
            .MinBy(numberedNode => numberedNode.node.points)?.number;
    }

    private static void BuyPass(Player player, EventOccurrence days, ChallengeItemTO rules)
    {
        if (!player.kind.buysPass || !player.person.season.hasPass || rules.pass is not { } pass) return;
        var (free, gems) = (days.rules.graph!.GetPlaces().Count(numberedNode => !numberedNode.node.pass), days.rules.pass!.CountOf<Gems>());
        if (player.person.ReadProgress(days).nodes.Count >= free / 2 && player.GetBalance(Currency.Gems) >= gems)
            player.Buy(pass);
    }
}
