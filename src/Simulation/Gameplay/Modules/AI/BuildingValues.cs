using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Facts about buildings that computer players consider, such as production and cost.</summary>
public static class BuildingValues
{
    /// <summary>The number of routes that a tower at this building's position would cover.</summary>
    public static int GetRoadsCountWithinTowerRange(PointInfo point)
    {
        var (count, range) = (0, point.towerModule.range.radius.x);
        foreach (var route in point.battle.routes.routes)
            if (route.spline.GetTowerCoverageDistance(point.index, range) > 0) count++;
        return count;
    }

    /// <param name="player">The owner of the buildings; null counts all of them.</param>
    public static int GetPointsOfSpecificTypeCount(Battle battle, Player? player, PointInfo.Type type)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == type && (player == null || point.owner == player)) count++;
        return count;
    }

    public static bool IsProductionPointType(PointInfo.Type type)
        => type is PointInfo.Type.House or PointInfo.Type.Domination or PointInfo.Type.KingOfTheHill;

    /// <summary>The number of units that the building produces per second.</summary>
    public static float GetPointProductionSpeed(PointInfo point) => IsProductionPointType(point.type) && point.parameters.increaseTime > 0
        ? point.houseModule.values.productionSpeedCoefficient / 100f / point.parameters.increaseTime
        : 0;

    /// <summary>The cost of the next level; 0 if the building can't be upgraded.</summary>
    public static int GetUpgradeCost(Player player, PointInfo point)
        => player.buildings.FindUpgrade(point, InputAction.UpgradeToNextLevel)?.GetBuildingCost(point) ?? 0;

    /// <summary>Whether the owner can afford the next level and meets its conditions.</summary>
    public static bool CanUpgrade(PointInfo point)
        => point.owner.buildings.FindUpgrade(point, InputAction.UpgradeToNextLevel) is { } next && point.upgradeRules.CanUpgradeTo(next);

    /// <summary>The cost of converting the building to another type; 0 if the player's race doesn't have it.</summary>
    public static int GetConvertCost(Player player, PointInfo point, PointInfo.Type type)
        => player.buildings.GetBuildingInfo(type, 1)?.GetBuildingCost(point) ?? 0;

    public static bool IsAnyUpgradeInProgress(Player player)
    {
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeData.upgrading) return true;
        return false;
    }
}
