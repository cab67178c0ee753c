using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>How many units an attack takes.</summary>
internal sealed class AttackNeed(Player player, AIQuorneComplexityInfo complexity, Forecast forecast)
{
    private readonly Battle battle = player.battle;

    /// <summary>Counts what the building has and will make until all have come, who could help it, and those who fall on the way.</summary>
    /// <param name="pause">The seconds until the next attack can begin.</param>
    /// <returns>How many units the attack takes.</returns>
    public float GetNeed(PointData target, List<MoveUnitsData> sends, float pause)
    {
        var (point, coefficient, damage) = (target.point, target.fullDefenseCoefficient, player.strength.wholeAttack);
        var losses = sends.Sum(send => send.damageOnRoute);
        var time = sends.Max(send => send.timeToIncome) + pause;
        var need = target.fullDefense
            + coefficient * (1 - forecast.aiError) * forecast.GetUnitsIncreaseCount(point, time, useLimit: point.owner.info.isNeutral);
        need += coefficient * forecast.GetUnitsIncreaseCount(point, GetPouringTime(need / damage), useLimit: false);
        if (target.minTimeToAllies <= target.minTimeToEnemies) need += target.potencialDefenseValueWithTime;
        need += (1 - forecast.aiError) * CalcAdditionalDefenseByMorale(target, need);
        return (need + coefficient * complexity.additionalAttackCount) / damage + losses + 1;
    }

    /// <summary>The seconds from the first row of a group to the last.</summary>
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
