using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>How it guesses what may come.</summary>
public sealed partial class AIQuorne
{
    /// <summary>How many units a house will make.</summary>
    /// <param name="useLimit">Neither the house nor the army of its owner grows beyond what is allowed.</param>
    private float GetUnitsIncreaseCount(PointInfo point, float time, bool useLimit)
    {
        var (room, interval) = (point.garrison.maxValue - (int)point.garrison.value, point.parameters.increaseTime);
        if (point.type != PointInfo.Type.House || interval <= 0 || (useLimit && room <= 0)) return 0;
        var speed = aiComplexityInfo.increaseUnitsCoefficient * point.houseModule.values.productionSpeedCoefficient / 100;
        var made = speed * time / interval;
        if (!useLimit) return made;
        var armyRoom = point.owner.army.GetUnitsMaxCount() - point.owner.values.army.currentUnitsCount;
        return float.Clamp(made, 0, float.Max(0, float.Min(armyRoom, room)));
    }

    /// <summary>
    /// What all around could send to attack the building, and to help it. A building that nobody owns is judged from this side: who
    /// else wants it defends it.
    /// </summary>
    private void EstimatePotential(PointData data)
    {
        var (damage, defense) = (0f, 0f);
        data.minTimeToEnemies = data.minTimeToAllies = 0;
        foreach (var approach in data.timing)
        {
            var (owner, time) = (approach.from.point.owner, approach.time);
            if (owner.info.isNeutral) continue;
            var count = GetWeight(data.timing[0].time / time) * CountArriving(approach);
            if (IsDefender(owner, data.point.owner))
            {
                if (data.minTimeToAllies == 0) data.minTimeToAllies = time;
                defense += count * data.fullDefenseCoefficient;
            }
            else
            {
                if (data.minTimeToEnemies == 0) data.minTimeToEnemies = time;
                damage += count * owner.strength.wholeAttack;
            }
        }
        data.potencialDamageValueWithTime = damage * (1 - aiError);
        data.potencialDefenseValueWithTime = defense * (1 - aiError);
    }

    private bool IsDefender(Player from, Player owner) => owner.info.isNeutral ? !InAlliance(from, player) : InAlliance(from, owner);

    /// <summary>The fifth power.</summary>
    private static float GetWeight(float nearness) => nearness * nearness * nearness * nearness * nearness;

    /// <summary>Who isn't needed against the enemies on their way, and survives the towers.</summary>
    private int CountArriving(Approach approach)
    {
        var from = approach.from;
        var count = (int)(from.realValue - from.incomeDamage / from.fullDefenseCoefficient);
        return count <= 0 ? 0 : int.Max(0, count - GetTowersDamageOnRoute(approach.route, count, from.point.owner));
    }
}
