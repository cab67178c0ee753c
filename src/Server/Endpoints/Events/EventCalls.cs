using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Events and their rewards. The season's pass counts as an event that always runs.</summary>
public static class EventCalls
{
    public static ChallengesResponseTO Get(Turn turn) => new() { items = [PassRecords.Of(turn), .. GetEvents(turn)] };

    public static TakeChallengeStepCargoResponseTO Take(Turn turn, TakeChallengeStepCargoTO request)
    {
        var road = FindRoad(turn, request.challengeId);
        return new() { drops = [.. (request.stepIndex ?? []).Select(step => road.Take(step, request.pass))] };
    }

    public static TakeChallengeStepCargoResponseTO TakeAll(Turn turn, TakeChallengeAllCargoTO request)
    {
        var loot = new Loot(turn);
        FindRoad(turn, request.challengeId).TakeAll(loot);
        return new() { drops = loot.ToDrops() };
    }

    public static TakeChallengeStepCargoResponseTO TakeNode(Turn turn, TakeChallengeGraphCargoTO request)
        => new() { drops = [turn.GetPart<GraphPart>(request.challengeId).Take(request.nodeId)] };

    public static CustomRulesTakeRewardResponseTO TakeFromRules(Turn turn, CustomRulesTakeRewardTO request)
    {
        var rules = turn.FindParts<RulesPart>().FirstOrDefault(part => part.id == request.id);
        if (rules == null) throw new Refusal(ErrorCode.NOT_FOUND, "There is nothing like that now");
        return new() { drops = rules.Take(request.index, request.dropIndex) };
    }

    public static ResetHeroChallengeResponseTO BeginTrialsAnew(Turn turn, ResetHeroChallengeTO request)
        => new() { resetPriceGems = turn.GetPart<TrialsPart>(request.challengeId).BeginAnew(request.heroId) };

    public static BuyVictoryHeroChallengeResponseTO BuyVictory(Turn turn, BuyVictoryHeroChallengeTO request)
    {
        var (points, price) = turn.GetPart<TrialsPart>(request.challengeId).BuyVictory(request.heroId);
        return new() { points = points, victoryPriceGems = price };
    }

    /// <summary>The events that the player can see now. The season's pass isn't among them.</summary>
    internal static ChallengesResponseTO.ChallengeItemTO[] GetEvents(Turn turn) => [.. turn.GetEvents().Select(days => EventRecords.Of(turn, days))];

    /// <summary>The player's progress in all events and with the season's pass.</summary>
    internal static ChallengesTO ShowProgress(Turn turn)
    {
        var progress = Blank.Of<ChallengesTO>();
        progress.items = [PassRecords.OfProgress(turn), .. turn.GetEvents().Select(days => EventRecords.OfProgress(turn, days))];
        progress.raceResults = [.. turn.person.contestEnds.Select(end => ContestRecords.OfEnd(turn, end)).OfType<ChallengesTO.ChallengeRaceResult>()];
        progress.strike = PassGifts.Show(turn);
        return progress;
    }

    private static StepRoad FindRoad(Turn turn, int number)
        => number == ChallengesTO.BattlePass ? StepRoad.OfSeason(turn) : turn.GetPart<RoadPart>(number).road;
}
