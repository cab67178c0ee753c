using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.GraphTO;

namespace Server.People;

/// <summary>The graph of an event's rewards, in which taking one reward opens others.</summary>
internal sealed class GraphPart() : EventPart<RewardGraph>(rules => rules.graph)
{
    private IReadOnlyList<RewardGraph.Place> places => field ??= rules.GetPlaces();

    public override bool needsPoints => places.Where(place => !seen.nodes.Contains(place.number)).Sum(place => place.node.points) > seen.passPoints;

    public override int? CountPointsTo(int hero)
    {
        if (places.FirstOrDefault(place => place.node.reward.OfType<Hero>().Any(some => some.id == hero)) is not { } found) return null;
        var way = FindWay(found);
        if (!seen.hasPass && Array.Exists(way, place => place.node.pass)) return null;
        return int.Max(0, way.Sum(place => place.node.points) - seen.passPoints);
    }

    public override void Show(ChallengeItemTO record)
    {
        var left = new Queue<RewardGraph.Place>(places);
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
        var place = places.ElementAtOrDefault(number) ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such reward");
        if (seen.nodes.Contains(number)) throw new RefusedException(ErrorCode.ALREADY_HAVE, "This was taken before");
        if (place.node.pass && !seen.hasPass) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This needs the pass");
        if (!IsOpen(place)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Other rewards have to be taken first");
        if (seen.passPoints < place.node.points)
            throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {place.node.points} points of the event");
        Pay(place);
        return context.Grant(place.node.reward);
    }

    /// <summary>Spends the player's remaining points on rewards, in the order of their numbers, until the player can take no more.</summary>
    public override void End(Loot loot, DropItemResponseTO.EventEndTO word)
    {
        while (places.FirstOrDefault(CanTake) is { } place)
        {
            Pay(place);
            loot.Add(place.node.reward);
        }
        (word.reached, word.steps) = (seen.nodes.Count, places.Count);
    }

    /// <summary>Returns a reward and all rewards that still have to be taken before it. Required rewards always have lower numbers.</summary>
    private RewardGraph.Place[] FindWay(RewardGraph.Place place)
    {
        HashSet<int> way = [place.number];
        for (var number = place.number; number > 0; number--)
            if (way.Contains(number)) way.UnionWith(places[number].before.Except(seen.nodes));
        return [.. way.Select(number => places[number])];
    }

    private bool IsOpen(RewardGraph.Place place) => Array.TrueForAll(place.before, seen.nodes.Contains);

    private bool CanTake(RewardGraph.Place place)
        => !seen.nodes.Contains(place.number) && IsOpen(place) && (!place.node.pass || seen.hasPass) && seen.passPoints >= place.node.points;

    private void Pay(RewardGraph.Place place)
    {
        progress.passPoints -= place.node.points;
        progress.nodes.Add(place.number);
    }

    private NodeTO Show(RewardGraph.Place place)
    {
        var isTaken = seen.nodes.Contains(place.number);
        return new()
        {
            id = place.number,
            cargo = Cargoes.Of(context, place.node.reward, isTaken: isTaken)[0],
            pointsCost = place.node.points,
            pass = place.node.pass,
            taken = isTaken,
        };
    }
}
