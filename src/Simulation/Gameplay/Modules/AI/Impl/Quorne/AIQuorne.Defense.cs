using VL2.Gameplay.Modules.AI.Tasks;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>Helps its buildings that would fall.</summary>
public sealed partial class AIQuorne
{
    /// <summary>So many units are to be left after the fight.</summary>
    private const int DefenceReserve = 10;

    /// <summary>Where a tower watches the way, fewer aren't worth it.</summary>
    private const int FewestPastTowers = 9;

    private void DoDefense()
    {
        if (!orders.enableDefense || clusters.Exists(DoClusterDefense) || !aiComplexityInfo.helpsFriends) return;
        foreach (var target in pointsData)
            if (target.fullDefense < 0 && IsFriendly(target) && !Owns(target) && clusters.Exists(cluster => Defend(target, cluster))) return;
    }

    /// <summary>Those that lack the least come first: they can be saved.</summary>
    /// <returns>Whether the last of them gets help.</returns>
    private bool DoClusterDefense(List<PointData> cluster)
    {
        var hasHelped = false;
        foreach (var target in cluster.Where(data => data.fullDefense < 0).OrderByDescending(data => data.fullDefense))
            hasHelped = Defend(target, cluster);
        return hasHelped;
    }

    private bool Defend(PointData target, List<PointData> cluster)
    {
        var parameters = aiComplexityInfo.defenseParameters;
        var latest = target.timeToAttack + parameters.delayBetweenActions;
        var possible = cluster.Where(source => source.fullDefense > 0)
            .Select(source => PlanSend(source, target, CountHelpers(source))).OfType<MoveUnitsData>()
            .Where(send => send.count >= GetFewestToSend(send.source, parameters) && CanPassTowers(send));
        var sends = TakeAllowed(possible, parameters).ToList();
        if (!CutToNeed(sends, DefenceReserve - target.fullDefense / target.fullDefenseCoefficient, parameters)) return false;
        sends.RemoveAll(send => send.timeToIncome > latest);
        return taskQueue.AddTask(sends, TaskBase.TaskType.Defense);
    }

    /// <summary>Without those who are needed where they are.</summary>
    private static int CountHelpers(PointData source) => (int)(source.freeValue - source.incomeDamage / source.fullDefenseCoefficient);

    private static bool CanPassTowers(MoveUnitsData send) => send.damageOnRoute <= 0 || send.count - send.damageOnRoute >= FewestPastTowers;
}
