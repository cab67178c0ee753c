/*
 * Shows the season's pass as an event and hands out its rewards. PassRoad works out from the turn
 * how many steps are reached and how many points each needs, and it does the taking, while the
 * person's season holds the points and the sets of taken steps. Get describes the whole road,
 * ShowProgress gives the short state for other server code, and both calls that take rewards first
 * let CheckEvent refuse other events.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.Endpoints;

/// <summary>The season's pass. The game knows it as an event that always runs.</summary>
public static class PassCalls
{
    /// <summary>
    /// Each level's free and pass reward, and the bonus, must yield at least one cargo, because the
    /// first is read by index and an empty array would throw.
    /// </summary>
    public static ChallengesResponseTO Get(Turn turn)
    {
        var (economy, season, road) = (turn.economy, turn.person.season, new PassRoad(turn));
        // Reached steps can outnumber the levels. The extra ones are bonus steps, numbered on from
        // the last level: with 30 levels and 33 reached, steps 30, 31 and 32 count as remaining
        // unless freeTaken contains them.
        var (levels, reached) = (economy.seasonPass.levels, road.CountReached());
        return new ChallengesResponseTO
        {
            items = [new ChallengeItemTO
            {
                id = ChallengesTO.BattlePass,
                seasonId = season.id,
                havePass = season.hasPass,
                pointsForVictory = economy.matches.win.passPoints,
                steps = [.. levels.Index().Select(level => new ChallengeItemTO.StepTO
                {
                    points = road.GetPoints(level.Index),
                    cargoFree = Cargoes.Of(economy, level.Item.free)[0],
                    cargoPass = Cargoes.Of(economy, level.Item.pass)[0],
                    cargoFreeTaken = season.freeTaken.Contains(level.Index),
                    cargoPassTaken = season.passTaken.Contains(level.Index),
                })],
                postStepReward = new ChallengeItemTO.StepTO
                {
                    points = economy.seasonPass.bonusPoints,
                    cargoFree = Cargoes.Of(economy, economy.seasonPass.bonus)[0],
                },
                postStepCargoTaken = new ChallengeItemTO.PostStepCargoTakenDataTO
                {
                    cargoFreeRemainCount = Enumerable.Range(levels.Length, Math.Max(0, reached - levels.Length))
                        .Count(step => !season.freeTaken.Contains(step)),
                },
            }],
        };
    }

    public static TakeChallengeStepCargoResponseTO Take(Turn turn, TakeChallengeStepCargoTO request)
    {
        CheckEvent(request.challengeId);
        var road = new PassRoad(turn);
        // Takes the steps in the order of the request, all on the same road. A missing list gives
        // no drops.
        return new TakeChallengeStepCargoResponseTO { drops = [.. (request.stepIndex ?? []).Select(step => road.Take(step, request.pass))] };
    }

    public static TakeChallengeStepCargoResponseTO TakeAll(Turn turn, TakeChallengeAllCargoTO request)
    {
        CheckEvent(request.challengeId);
        var loot = new Loot(turn);
        new PassRoad(turn).TakeAll(loot);
        // All rewards are gathered into a single drop. With nothing to take, the list is empty
        // instead of holding an empty drop.
        return new TakeChallengeStepCargoResponseTO { drops = loot.isEmpty ? [] : [loot.ToRecord()] };
    }

    internal static ChallengesTO ShowProgress(Turn turn)
    {
        var (season, road, days) = (turn.person.season, new PassRoad(turn), turn.economy.seasonPass.seasonDays);
        var reached = road.CountReached();
        // The points at which the current level began. With steps at 100 and 250 points, a player
        // with 180 has reached one step, so the level shows 80 of 150.
        var before = reached == 0 ? 0 : road.GetPoints(reached - 1);
        var progress = Blank.Of<ChallengesTO>();
        progress.items = [new ChallengesTO.ChallengeTO
        {
            id = ChallengesTO.BattlePass,
            clientId = ChallengesTO.BattlePass,
            phase = (int)ChallengePhase.Active,
            sec = Calendar.GetSecondsUntil(Calendar.GetFirstDay(season.id + 1, days), turn.now),
            duration = days * 24 * 60 * 60,
            seasonId = season.id,
            points = season.passPoints,
            level = reached,
            pointsLevel = season.passPoints - before,
            pointsLevelMax = road.GetPoints(reached) - before,
            haveReward = Enumerable.Range(0, reached).Any(step => !season.freeTaken.Contains(step)),
        }];
        return progress;
    }

    private static void CheckEvent(int id)
    {
        if (id != ChallengesTO.BattlePass) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such event now");
    }
}
