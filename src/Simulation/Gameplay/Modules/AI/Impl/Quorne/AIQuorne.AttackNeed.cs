namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>How many units an attack takes.</summary>
public sealed partial class AIQuorne
{
    /// <summary>What the building has and will make until all have come, who could help it, and those who fall on the way.</summary>
    /// <returns>In units.</returns>
    private float GetNeed(PointData target, List<MoveUnitsData> sends)
    {
        var (point, coefficient, damage) = (target.point, target.fullDefenseCoefficient, player.strength.wholeAttack);
        var losses = sends.Sum(send => send.damageOnRoute);
        var time = sends.Max(send => send.timeToIncome) + attackTimer;
        var need = target.fullDefense
            + coefficient * (1 - aiError) * GetUnitsIncreaseCount(point, time, useLimit: point.owner.info.isNeutral);
        need += coefficient * GetUnitsIncreaseCount(point, GetPouringTime(need / damage), useLimit: false);
        if (target.minTimeToAllies <= target.minTimeToEnemies) need += target.potencialDefenseValueWithTime;
        need += (1 - aiError) * CalcAdditionalDefenseByMorale(target, need);
        return (need + coefficient * aiComplexityInfo.additionalAttackCount) / damage + losses + 1;
    }

    /// <summary>From the first row of a group to the last.</summary>
    private float GetPouringTime(float count)
        => MathF.Ceiling(count / battle.parameters.common.unitsInRow) * battle.parameters.units.rowsOffset / player.strength.GetUnitsSpeed();

    /// <summary>Each unit that falls in the attack lifts the morale of the defenders and lowers the attackers' own.</summary>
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
