/*
 * Writes a road and the player's progress on it into the client's records. Fill describes the
 * steps with their free and pass rewards, and FillProgress the level and the points towards the
 * next one. Both count reached steps with StepRoad.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.Endpoints;

/// <summary>Tells the game of roads whose steps have two sides.</summary>
internal static class RoadRecords
{
    public static void Fill(Turn turn, ChallengeItemTO record, Road road, RoadProgress progress)
    {
        record.havePass = progress.hasPass;
        record.steps = [.. road.steps.Index().Select(step => new ChallengeItemTO.StepTO
        {
            points = step.Item.points,
            cargoFree = Cargoes.Of(turn.economy, step.Item.free).FirstOrDefault(),
            cargoPass = Cargoes.Of(turn.economy, step.Item.pass).FirstOrDefault(),
            cargoFreeTaken = progress.freeTaken.Contains(step.Index),
            cargoPassTaken = progress.passTaken.Contains(step.Index),
        })];
        if (road.bonusPoints == 0) return;
        record.postStepReward = new ChallengeItemTO.StepTO { points = road.bonusPoints, cargoFree = Cargoes.Of(turn.economy, road.bonus)[0] };
        var reached = new StepRoad(turn, road, progress).CountReached();
        // Bonus steps are numbered on from the last real step. With 10 steps and 13 reached, these
        // are 10, 11 and 12; if 10 is taken, 2 remain. Max keeps the count at 0 while the road
        // isn't finished.
        record.postStepCargoTaken = new ChallengeItemTO.PostStepCargoTakenDataTO
        {
            cargoFreeRemainCount = Enumerable.Range(road.steps.Length, Math.Max(0, reached - road.steps.Length)).Count(step => !progress.freeTaken.Contains(step)),
        };
    }

    public static void FillProgress(Turn turn, ChallengesTO.ChallengeTO record, Road rules, RoadProgress progress)
    {
        var road = new StepRoad(turn, rules, progress);
        var reached = road.CountReached();
        // Points are shown within the level: if steps need 100 and 250 points, a player with 180
        // has reached 1 and sees 80 of 150.
        var before = reached == 0 ? 0 : road.GetPoints(reached - 1);
        record.points = progress.passPoints;
        record.level = reached;
        record.pointsLevel = progress.passPoints - before;
        record.pointsLevelMax = road.GetPoints(reached) - before;
        record.haveReward = road.HasReward();
        (record.hasPass, record.freeTaken, record.passTaken) = (progress.hasPass, [.. progress.freeTaken], [.. progress.passTaken]);
    }
}
