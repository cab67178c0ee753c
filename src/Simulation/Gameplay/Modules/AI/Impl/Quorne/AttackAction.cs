using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Attacks enemy and neutral buildings.</summary>
internal sealed class AttackAction(MatchKnowledge knowledge, AIQuorneComplexityInfo complexity, Forecast forecast, TaskQueue taskQueue)
{
    private readonly Player player = knowledge.player;
    private readonly AttackNeed attackNeed = new(knowledge.player, complexity, forecast);

    private ref readonly ScriptedBotOrders orders => ref knowledge.orders;

    private bool isAttackingEnough => complexity.maxAttackTargets >= 1 && knowledge.myAttacksCount >= complexity.maxAttackTargets;

    /// <param name="pause">The seconds until the next attack can begin.</param>
    /// <returns>Whether an attack has begun.</returns>
    public bool DoAttack(float pause) => !isAttackingEnough && knowledge.clusters.Exists(cluster => DoClusterAttack(cluster, pause));

    /// <summary>Plans an attack on each possible target, and starts with those that cost the least effort.</summary>
    private bool DoClusterAttack(List<PointData> cluster, float pause)
    {
        var hasAttacked = false;
        var waves = GetTargets().Select(target => PlanWave(cluster, target, pause)).OfType<List<MoveUnitsData>>();
        foreach (var moves in waves.OrderBy(GetEffort).ThenByDescending(moves => moves[0].target.minTimeToEnemies))
        {
            if (isAttackingEnough) break;
            if (!taskQueue.AddTask(moves, TaskBase.TaskType.Attack)) continue;
            knowledge.myAttacksCount++;
            hasAttacked = true;
        }
        return hasAttacked;
    }

    /// <summary>The buildings that the player may attack now. Those already under attack are included only if an ally needs help there.</summary>
    private List<PointData> GetTargets()
    {
        var targets = knowledge.pointsData.FindAll(data => !knowledge.IsFriendly(data) && orders.AllowsAttackOn(data.point, player));
        targets.RemoveAll(data => (data.incomeDamage > 0 && !WaitsForHelp(data)) || taskQueue.HasTaskWithTarget(data));
        return targets;
    }

    /// <summary>Whether the player should help allies whose attack on the target would fail.</summary>
    private bool WaitsForHelp(PointData target)
        => complexity.helpsFriends && target is { isUnderFriendsAttack: true, isUnderMyAttack: false, fullDefense: > 0 };

    /// <summary>Plans an attack on one building; null if the cluster can't or shouldn't attack it.</summary>
    private List<MoveUnitsData>? PlanWave(List<PointData> cluster, PointData target, float pause)
    {
        var parameters = complexity.attackParameters;
        var possibleMoves = cluster.Where(CanAttackFrom).Select(source => SendPlanning.Plan(player, source, target, CountAttackers(source)))
            .OfType<MoveUnitsData>()
            .Where(move => move.count >= SendPlanning.GetMinUnits(move.source, parameters));
        var moves = SendPlanning.TakeAllowed(possibleMoves, parameters).OrderByDescending(move => move.source.minTimeToEnemies).ToList();
        if (moves.Count == 0) return null;
        if (orders.useAllUnitsForAttack) return moves;
        var isEnough = SendPlanning.CutToNeed(moves, attackNeed.GetNeed(target, moves, pause), parameters);
        return isEnough || orders.insistsOnAttacks ? moves : null;
    }

    /// <summary>
    /// Whether a building can take part in an attack. Normally, its possible defenders must be stronger than its possible attackers.
    /// </summary>
    private bool CanAttackFrom(PointData source)
    {
        if (!orders.AllowsAttackFrom(source.point)) return false;
        if (!orders.sources.isEmpty) return true;
        var defense = source.fullDefense;
        var isHeldOrGivenUp = defense > 0 || (defense < 0 && source.incomeDefense <= 0);
        var help = source.potencialDefenseValueWithTime + source.protectionValue - source.fullDefenseCoefficient * source.reservedCount;
        return isHeldOrGivenUp && source.potencialDamageValueWithTime < help;
    }

    /// <summary>How many units a building can contribute to an attack. If it is under attack itself, it may keep some of its free units.</summary>
    private int CountAttackers(PointData source)
    {
        var (free, defense) = (source.freeValue, source.fullDefense);
        if (!orders.sources.isEmpty || source.incomeDamage <= 0 || defense < 0) return (int)free;
        return (int)float.Min(free, defense / source.fullDefenseCoefficient / 2);
    }

    /// <summary>
    /// The effort of an attack, which grows with its share of the army and the length of its routes. It is lower for valuable targets.
    /// </summary>
    private float GetEffort(List<MoveUnitsData> moves)
        => moves.Average(move => move.length) / knowledge.maxRouteLenght * moves.Sum(move => move.count)
            / int.Max(1, player.values.army.currentUnitsCount) / AIBase.GetWorth(moves[0].target.point);
}

/// <summary>Estimates how many units an attack needs.</summary>
internal sealed class AttackNeed(Player player, AIQuorneComplexityInfo complexity, Forecast forecast)
{
    private readonly Battle battle = player.battle;

    /// <summary>Considers the garrison, its expected growth, possible reinforcements, morale, and the losses on the way.</summary>
    /// <param name="pause">The seconds until the next attack can begin.</param>
    /// <returns>The number of units needed.</returns>
    public float GetNeed(PointData target, List<MoveUnitsData> moves, float pause)
    {
        var (point, coefficient, damage) = (target.point, target.fullDefenseCoefficient, player.strength.wholeAttack);
        var losses = moves.Sum(move => move.damageOnRoute);
        var time = moves.Max(move => move.timeToIncome) + pause;
        var need = target.fullDefense
            + coefficient * (1 - forecast.aiError) * forecast.GetUnitsIncreaseCount(point, time, useLimit: point.owner.info.isNeutral);
        need += coefficient * forecast.GetUnitsIncreaseCount(point, GetPouringTime(need / damage), useLimit: false);
        if (target.minTimeToAllies <= target.minTimeToEnemies) need += target.potencialDefenseValueWithTime;
        need += (1 - forecast.aiError) * CalcAdditionalDefenseByMorale(target, need);
        return (need + coefficient * complexity.additionalAttackCount) / damage + losses + 1;
    }

    /// <summary>The seconds that this many units need to enter a building, row after row.</summary>
    private float GetPouringTime(float count)
        => MathF.Ceiling(count / battle.parameters.common.unitsInRow) * battle.parameters.units.rowsOffset / player.strength.GetUnitsSpeed();

    /// <summary>
    /// How much morale strengthens the defence. The attackers' losses raise the morale of the defenders and lower that of the attackers.
    /// </summary>
    private float CalcAdditionalDefenseByMorale(PointData target, float incomeDamage)
    {
        var (point, owner, rules) = (target.point, target.point.owner, battle.parameters.morale);
        if (battle.ContainsFlag(BattleFlags.NoMorale) || owner.info.isNeutral) return 0;
        var moved = rules.unitsToPointsCoefficient * incomeDamage / player.strength.wholeAttack;
        var theirs = point.defence.GetFullDefenseCoefficientForMorale(float.Min(owner.morale.moralePoints + moved, rules.maxValue));
        var ours = player.strength.CalcAttackPercent(float.Max(player.morale.moralePoints - moved, rules.minValue));
        var factor = theirs / target.fullDefenseCoefficient * player.values.strength.damagePercent / ours;
        return float.Max(0, (factor - 1) * (target.incomeDefense + target.protectionValue));
    }
}
