using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.GraphTO;

namespace Server.People;

/// <summary>The graph of an event's rewards, in which taking one reward opens others.</summary>
internal sealed class GraphPart() : EventPart<RewardGraph>(rules => rules.graph)
{
    private IReadOnlyList<RewardGraph.NumberedNode> places => field ??= rules.GetPlaces();

    public override bool needsPoints => places.Where(entry => !seen.nodes.Contains(entry.number)).Sum(entry => entry.node.points) > seen.passPoints;

    public override int? CountPointsTo(int hero)
    {
        if (places.FirstOrDefault(entry => entry.node.reward.OfType<Hero>().Any(some => some.id == hero)) is not { } found) return null;
        var way = FindWay(found);
        if (!seen.hasPass && Array.Exists(way, entry => entry.node.pass)) return null;
        return int.Max(0, way.Sum(entry => entry.node.points) - seen.passPoints);
    }

    public override void Show(ChallengeItemTO record)
    {
        var left = new Queue<RewardGraph.NumberedNode>(places);
        record.graph = new()
        {
            levels = [.. rules.levels.Select(level => new LevelTO { nodes = [.. level.nodes.Select(_ => Show(left.Dequeue()))] })],
        };
    }

    public override void Show(ChallengesTO.ChallengeTO record)
    {
        record.points = seen.passPoints;
        record.hasPass = seen.hasPass;
        record.haveReward = places.Any(CanTake);
    }

    public DropItemResponseTO Take(int number)
    {
        var entry = places.ElementAtOrDefault(number) ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such reward");
        if (seen.nodes.Contains(number)) throw new RefusedException(ErrorCode.ALREADY_HAVE, "This was taken before");
        if (entry.node.pass && !seen.hasPass) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This needs the pass");
        if (!IsOpen(entry)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Other rewards have to be taken first");
        if (seen.passPoints < entry.node.points)
            throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {entry.node.points} points of the event");
        Pay(entry);
        return context.Grant(entry.node.reward);
    }

    /// <summary>Spends the player's remaining points on rewards, in the order of their numbers, until the player can take no more.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd)
    {
        while (places.FirstOrDefault(CanTake) is { } entry)
        {
            Pay(entry);
            grant.Add(entry.node.reward);
        }
        (eventEnd.reached, eventEnd.steps) = (seen.nodes.Count, places.Count);
    }

    /// <summary>Returns a reward and all rewards that still have to be taken before it. Required rewards always have lower numbers.</summary>
    private RewardGraph.NumberedNode[] FindWay(RewardGraph.NumberedNode entry)
    {
        HashSet<int> way = [entry.number];
        for (var number = entry.number; number > 0; number--)
            if (way.Contains(number)) way.UnionWith(places[number].before.Except(seen.nodes));
        return [.. way.Select(number => places[number])];
    }

    private bool IsOpen(RewardGraph.NumberedNode entry) => Array.TrueForAll(entry.before, seen.nodes.Contains);

    private bool CanTake(RewardGraph.NumberedNode entry)
        => !seen.nodes.Contains(entry.number) && IsOpen(entry) && (!entry.node.pass || seen.hasPass) && seen.passPoints >= entry.node.points;

    private void Pay(RewardGraph.NumberedNode entry)
    {
        progress.passPoints -= entry.node.points;
        progress.nodes.Add(entry.number);
    }

    private NodeTO Show(RewardGraph.NumberedNode entry)
    {
        var isTaken = seen.nodes.Contains(entry.number);
        return new()
        {
            id = entry.number,
            cargo = Cargoes.Of(context, entry.node.reward, isTaken: isTaken)[0],
            pointsCost = entry.node.points,
            pass = entry.node.pass,
            taken = isTaken,
        };
    }
}
