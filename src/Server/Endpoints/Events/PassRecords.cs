/*
 * Fills the event records for the season's pass, so the client can treat it like an event that's
 * always active. Of tells what the pass offers and OfProgress how far the player is; in both,
 * StepRoad adds the steps.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.Endpoints;

/// <summary>Tells the game of the season's pass.</summary>
internal static class PassRecords
{
    public static ChallengeItemTO Of(Turn turn)
    {
        var record = new ChallengeItemTO
        {
            id = ChallengesTO.BattlePass,
            seasonId = turn.person.season.id,
            pointsForVictory = turn.economy.matches.win.passPoints,
        };
        StepRoad.OfSeason(turn).Show(record);
        return record;
    }

    public static ChallengesTO.ChallengeTO OfProgress(Turn turn)
    {
        // With 30 days a season, the duration is 2592000 seconds, and the countdown ends where
        // season id + 1 begins.
        var (season, days) = (turn.person.season, turn.economy.seasonPass.seasonDays);
        var record = new ChallengesTO.ChallengeTO
        {
            id = ChallengesTO.BattlePass,
            clientId = ChallengesTO.BattlePass,
            phase = (int)ChallengePhase.Active,
            sec = Calendar.GetSecondsUntil(Calendar.GetFirstDay(season.id + 1, days), turn.now),
            duration = days * 24 * 60 * 60,
            seasonId = season.id,
        };
        StepRoad.OfSeason(turn).Show(record);
        return record;
    }
}
