/*
 * Answers the calls about events by finding the part of an event that a request means and letting
 * that part do the work. Steps of a road go through FindRoad, which treats the season's pass and
 * an event's road alike; graphs, chests and trials come from GetPart by the event's number, and
 * rules are searched by their own id. Get and ShowProgress only describe: they put the season's
 * pass first and the current events after it.
 */
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Events and their rewards. The season's pass counts as an event that always runs.</summary>
public static class EventCalls
{
    public static ChallengesResponseTO Get(CallContext context) => new() { items = [SeasonPassMapper.Of(context), .. GetEvents(context)] };

    /// <summary>
    /// A request without step indexes gets an empty list of drops, but its road is still looked up
    /// first. Steps are taken in the order in which the request names them.
    /// </summary>
    public static TakeChallengeStepCargoResponseTO Take(CallContext context, TakeChallengeStepCargoTO request)
    {
        var road = FindRoad(context, request.challengeId);
        return new() { drops = [.. (request.stepIndex ?? []).Select(step => road.Take(step, request.pass))] };
    }

    public static TakeChallengeStepCargoResponseTO TakeAll(CallContext context, TakeChallengeAllCargoTO request)
    {
        // One grant collects the rewards of the whole road, so ToDrops must come after TakeAll has
        // filled it.
        var grant = new RewardGrant(context);
        FindRoad(context, request.challengeId).TakeAll(grant);
        return new() { drops = grant.ToDrops() };
    }

    public static TakeChallengeStepCargoResponseTO TakeGraphReward(CallContext context, TakeChallengeGraphCargoTO request)
        => new() { drops = [context.GetPart<GraphPart>(request.challengeId).Take(request.nodeId)] };

    public static TakeChallengeStepCargoResponseTO OpenChest(CallContext context, TakeChallengeAllCargoTO request)
        => new() { drops = [context.GetPart<ChestPart>(request.challengeId).Open()] };

    public static CustomRulesTakeRewardResponseTO TakeFromRules(CallContext context, CustomRulesTakeRewardTO request)
    {
        // The request has no event number, so the rules parts of the current events are searched
        // for the id.
        var rules = context.FindParts<RulesPart>().FirstOrDefault(part => part.id == request.id);
        if (rules == null) throw new RefusedException(ErrorCode.NOT_FOUND, "No current event has such rules");
        return new() { drops = rules.Take(request.index, request.dropIndex) };
    }

    public static ResetHeroChallengeResponseTO RestartTrials(CallContext context, ResetHeroChallengeTO request)
        => new() { resetPriceGems = context.GetPart<TrialsPart>(request.challengeId).Restart(request.heroId) };

    public static BuyVictoryHeroChallengeResponseTO BuyVictory(CallContext context, BuyVictoryHeroChallengeTO request)
    {
        var (points, price) = context.GetPart<TrialsPart>(request.challengeId).BuyVictory(request.heroId);
        return new() { points = points, victoryPriceGems = price };
    }

    /// <summary>The events that the player can see now. The season's pass isn't among them.</summary>
    internal static ChallengesResponseTO.ChallengeItemTO[] GetEvents(CallContext context)
        => [.. context.GetEvents().Select(occurrence => EventMapper.Of(context, occurrence))];

    /// <summary>The player's progress in all events and with the season's pass.</summary>
    internal static ChallengesTO ShowProgress(CallContext context)
    {
        // Starts with empty arrays, so those that aren't set below don't reach the client as null.
        var progress = EmptyRecordFactory.Of<ChallengesTO>();
        progress.items = [SeasonPassMapper.OfProgress(context), .. context.GetEvents()
            .Select(occurrence => EventMapper.OfProgress(context, occurrence))];
        // OfType leaves out the ends for which ContestMapper gives null.
        progress.raceResults
            = [.. context.person.contestEnds.Select(result => ContestMapper.OfEnd(context, result)).OfType<ChallengesTO.ChallengeRaceResult>()];
        progress.strike = PassGifts.Show(context);
        return progress;
    }

    /// <summary>
    /// The number BattlePass is reserved for the season: an event with the same number could never
    /// have its own road found here.
    /// </summary>
    private static RewardRoad FindRoad(CallContext context, int number)
        => number == ChallengesTO.BattlePass ? RewardRoad.OfSeason(context) : context.GetPart<RoadPart>(number).road;
}
