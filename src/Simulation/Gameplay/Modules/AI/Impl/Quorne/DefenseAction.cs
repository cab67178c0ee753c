using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Sends help to buildings that would fall.</summary>
internal sealed class DefenseAction(MatchKnowledge knowledge, AIQuorneComplexityInfo complexity, TaskQueue taskQueue)
{
    /// <summary>How many units should remain after the fight.</summary>
    private const int DefenceReserve = 10;

    /// <summary>The minimum number of units that must survive a route covered by towers.</summary>
    private const int MinPastTowers = 9;

    /// <summary>Tries to help own buildings before those of allies.</summary>
    public void DoDefense()
    {
        if (!knowledge.orders.enableDefense) return;
        var hasHelped = knowledge.clusters.Exists(DoClusterDefense);
        if (hasHelped || !complexity.helpsFriends) return;
        foreach (var target in knowledge.pointsData)
            if (target.fullDefense < 0 && knowledge.IsFriendly(target) && !knowledge.Owns(target)
                && knowledge.clusters.Exists(cluster => Defend(target, cluster))) return;
    }

    /// <summary>Sends help to buildings of the cluster that would fall, beginning with the one that needs the least.</summary>
    /// <returns>Whether the building that needs the most help gets it.</returns>
    private bool DoClusterDefense(List<PointData> cluster)
    {
        var hasHelped = false;
        foreach (var target in cluster.Where(data => data.fullDefense < 0).OrderByDescending(data => data.fullDefense))
            hasHelped = Defend(target, cluster);
        return hasHelped;
    }

    private bool Defend(PointData target, List<PointData> cluster)
    {
        var parameters = complexity.defenseParameters;
        var latest = target.timeToAttack + parameters.delayBetweenActions;
        var possibleMoves = cluster.Where(source => source.fullDefense > 0)
            .Select(source => SendPlanning.Plan(knowledge.player, source, target, CountHelpers(source))).OfType<MoveUnitsData>()
            .Where(move => move.count >= SendPlanning.GetMinUnits(move.source, parameters) && CanPassTowers(move));
        var moves = SendPlanning.TakeAllowed(possibleMoves, parameters).ToList();
        if (!SendPlanning.CutToNeed(moves, DefenceReserve - target.fullDefense / target.fullDefenseCoefficient, parameters)) return false;
        moves.RemoveAll(move => move.timeToIncome > latest);
        return taskQueue.AddTask(moves, TaskBase.TaskType.Defense);
    }

    /// <summary>How many units can leave without endangering the building.</summary>
    private static int CountHelpers(PointData source) => (int)(source.freeValue - source.incomeDamage / source.fullDefenseCoefficient);

    private static bool CanPassTowers(MoveUnitsData move) => move.damageOnRoute <= 0 || move.count - move.damageOnRoute >= MinPastTowers;
}
