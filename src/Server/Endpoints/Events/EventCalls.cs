using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The roads of events. The season's pass is one that always runs.</summary>
public static class EventCalls
{
    public static ChallengesResponseTO Get(Turn turn) => new() { items = [PassRecords.Of(turn), .. turn.GetEvents().Select(days => EventRecords.Of(turn, days))] };

    public static TakeChallengeStepCargoResponseTO Take(Turn turn, TakeChallengeStepCargoTO request)
    {
        var road = FindRoad(turn, request.challengeId);
        return new TakeChallengeStepCargoResponseTO { drops = [.. (request.stepIndex ?? []).Select(step => road.Take(step, request.pass))] };
    }

    public static TakeChallengeStepCargoResponseTO TakeAll(Turn turn, TakeChallengeAllCargoTO request)
    {
        var loot = new Loot(turn);
        FindRoad(turn, request.challengeId).TakeAll(loot);
        return new TakeChallengeStepCargoResponseTO { drops = loot.isEmpty ? [] : [loot.ToRecord()] };
    }

    /// <summary>How far somebody is.</summary>
    internal static ChallengesTO ShowProgress(Turn turn)
    {
        var progress = Blank.Of<ChallengesTO>();
        progress.items = [PassRecords.OfProgress(turn), .. turn.GetEvents().Select(days => EventRecords.OfProgress(turn, days))];
        progress.raceResults = [.. turn.person.contestEnds.Select(end => ContestRecords.OfEnd(turn, end)).OfType<ChallengesTO.ChallengeRaceResult>()];
        progress.strike = PassGifts.Show(turn);
        return progress;
    }

    private static StepRoad FindRoad(Turn turn, int number)
    {
        if (number == ChallengesTO.BattlePass) return StepRoad.OfSeason(turn);
        return turn.FindEvent(number) is { rules.road: { } road } days
            ? new StepRoad(turn, road, turn.person.GetProgress(days))
            : throw new Refusal(ErrorCode.NOT_FOUND, "There is no such event now");
    }
}
