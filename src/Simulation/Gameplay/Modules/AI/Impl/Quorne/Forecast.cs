using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Estimates how many units buildings will produce, and how strong their possible attackers and defenders are.</summary>
internal sealed class Forecast(MatchKnowledge knowledge, AIQuorneComplexityInfo complexity)
{
    /// <summary>The share by which the player's estimates are too low, from 0 to 1. It grows until the player sends units.</summary>
    public float aiError { get; private set; }

    public void ResetError() => aiError = 0;

    public void IncreaseError(float deltaTime)
        => aiError = float.Min(1, aiError + complexity.additionalErrorPrecentPerSecond / 100 * deltaTime);

    /// <summary>How many units a house will produce within this many seconds.</summary>
    /// <param name="useLimit">Whether the limits of the house and the army apply.</param>
    public float GetUnitsIncreaseCount(PointInfo point, float time, bool useLimit)
    {
        var (room, interval) = (point.garrison.maxValue - (int)point.garrison.value, point.parameters.increaseTime);
        if (point.type != PointInfo.Type.House || interval <= 0 || (useLimit && room <= 0)) return 0;
        var speed = complexity.increaseUnitsCoefficient * point.houseModule.values.productionSpeedCoefficient / 100;
        var made = speed * time / interval;
        if (!useLimit) return made;
        var armyRoom = point.owner.army.GetUnitsMaxCount() - point.owner.values.army.currentUnitsCount;
        return float.Clamp(made, 0, float.Max(0, float.Min(armyRoom, room)));
    }

    /// <summary>Estimates the forces that could attack the building or help it.</summary>
    public void EstimatePotential(PointData data)
    {
        var (damage, defense) = (0f, 0f);
        data.minTimeToEnemies = data.minTimeToAllies = 0;
        foreach (var approachRoute in data.timing)
        {
            var (owner, time) = (approachRoute.from.point.owner, approachRoute.time);
            if (owner.info.isNeutral) continue;
            var count = GetWeight(data.timing[0].time / time) * CountArriving(approachRoute);
            if (IsDefender(approachRoute.from, data.point.owner))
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

    /// <summary>
    /// How many units could arrive from the other building, after losses on the way. Units needed there against attackers don't count.
    /// </summary>
    public static int CountArriving(ApproachRoute approachRoute)
    {
        var from = approachRoute.from;
        var count = (int)(from.realValue - from.incomeDamage / from.fullDefenseCoefficient);
        return count <= 0 ? 0 : int.Max(0, count - AIBase.GetTowersDamageOnRoute(approachRoute.route, count, from.point.owner));
    }

    /// <summary>
    /// Whether units from a building would defend the buildings of this owner. Neutral buildings count as defended by the player's enemies, since
    /// these may want to capture them, too.
    /// </summary>
    private bool IsDefender(PointData from, Player owner)
        => owner.info.isNeutral ? !knowledge.IsFriendly(from) : owner.battle.players.InAlliance(from.point.owner, owner);

    /// <summary>The weight of units by their travel time: at twice the time of the nearest units, it is only 1/32.</summary>
    private static float GetWeight(float nearness) => nearness * nearness * nearness * nearness * nearness;
}
