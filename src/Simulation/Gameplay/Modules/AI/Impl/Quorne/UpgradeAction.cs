using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Upgrades and converts buildings that are safe enough.</summary>
internal sealed class UpgradeAction(MatchKnowledge knowledge, AIQuorneComplexityInfo complexity)
{
    /// <summary>
    /// The ratio of possible defenders to possible attackers that an upgrade requires. The units that it costs don't count as defenders.
    /// </summary>
    private const float SafeToBuild = 1.2f;

    /// <summary>From this ratio of possible defenders to possible attackers on, a tower can be turned into a house.</summary>
    private const float SafeWithoutTower = 2;

    public void DoUpgrade()
    {
        if (!knowledge.orders.enableUpgrade) return;
        foreach (var data in knowledge.myPoints)
            if (data.incomeDamage <= 0 && data.fullDefense > 0 && TryToUpgrade(data)) return;
    }

    private bool TryToUpgrade(PointData data)
    {
        var (point, buildings) = (data.point, knowledge.player.buildings);
        if (buildings.FindUpgrade(point, InputAction.UpgradeToNextLevel) is not { } next) return false;
        var cost = next.GetBuildingCost(point);
        if (data.realValue <= cost) return false;
        if (ChooseBuilding(data, GetSafety(data, cost)) is not { } action || buildings.FindUpgrade(point, action) is not { } building) return false;
        var needed = building.GetBuildingCost(point) + data.reservedCount;
        if (point.garrison.value < needed || !point.upgradeRules.CanUpgradeTo(building)) return false;
        AI6Shared.InvokeConvert(point, action);
        return true;
    }

    private InputAction? ChooseBuilding(PointData data, float safety)
    {
        if (safety <= SafeToBuild) return null;
        var (type, denied) = (data.point.type, complexity.denitedToConvertPointTypes);
        var canBeHouse = (denied & PointInfo.Type.House) == 0;
        if (type == PointInfo.Type.House)
            return canBeHouse && data.potencialDefenseValueWithTime >= data.potencialDamageValueWithTime ? InputAction.UpgradeToNextLevel : null;
        if (type != PointInfo.Type.Tower) return null;
        if (safety >= SafeWithoutTower && canBeHouse && !complexity.disablePointsConvertation) return InputAction.ConvertToHouse;
        return (denied & PointInfo.Type.Tower) == 0 ? InputAction.UpgradeToNextLevel : null;
    }

    /// <summary>The ratio of the building's possible defenders to its possible attackers. The farther away units are, the less they count.</summary>
    private float GetSafety(PointData data, int cost)
    {
        var (damage, defense) = (0f, 0f);
        var reach = knowledge.maxRouteLenght - data.timing.Select(approachRoute => approachRoute.route.spline.aiLength).DefaultIfEmpty().Min();
        foreach (var approachRoute in data.timing)
        {
            var owner = approachRoute.from.point.owner;
            if (owner.info.isNeutral) continue;
            var strength = float.Max(0,
                reach - approachRoute.route.spline.aiLength) / knowledge.maxRouteLenght * Forecast.CountArriving(approachRoute);
            if (knowledge.IsFriendly(approachRoute.from)) defense += strength * data.fullDefenseCoefficient;
            else damage += strength * owner.strength.wholeAttack;
        }
        var own = (data.realValue - cost) * data.fullDefenseCoefficient;
        return damage > 0 ? (defense + own) / damage : float.PositiveInfinity;
    }
}
