using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>What buildings make, watch and cost.</summary>
public static class BuildingValues
{
    /// <summary>How many ways a tower would watch here.</summary>
    public static int GetRoadsCountWithinTowerRange(PointInfo point)
    {
        var (count, range) = (0, point.towerModule.range.radius.x);
        foreach (var route in point.battle.routes.routes)
            if (route.spline.GetTowerCoverageDistance(point.index, range) > 0) count++;
        return count;
    }

    /// <param name="player">Whose buildings are counted; without a player all of them.</param>
    public static int GetPointsOfSpecificTypeCount(Battle battle, Player? player, PointInfo.Type type)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == type && (player == null || point.owner == player)) count++;
        return count;
    }

    public static bool IsProductionPointType(PointInfo.Type type)
        => type is PointInfo.Type.House or PointInfo.Type.Domination or PointInfo.Type.KingOfTheHill;

    /// <summary>How many units the building makes per second.</summary>
    public static float GetPointProductionSpeed(PointInfo point) => IsProductionPointType(point.type) && point.parameters.increaseTime > 0
        ? point.houseModule.values.productionSpeedCoefficient / 100f / point.parameters.increaseTime
        : 0;

    /// <summary>What the next level costs; 0 when there is none.</summary>
    public static int GetUpgradeCost(Player player, PointInfo point)
        => player.buildings.FindUpgrade(point, InputAction.UpgradeToNextLevel)?.GetBuildingCost(point) ?? 0;

    /// <summary>Whether the owner has all that the next level takes.</summary>
    public static bool CanUpgrade(PointInfo point)
        => point.owner.buildings.FindUpgrade(point, InputAction.UpgradeToNextLevel) is { } next && point.upgradeRules.CanUpgradeTo(next);

    /// <summary>What it costs to make another kind of building of this one; 0 when the player's people don't build that.</summary>
    public static int GetConvertCost(Player player, PointInfo point, PointInfo.Type type)
        => player.buildings.GetBuildingInfo(type, 1)?.GetBuildingCost(point) ?? 0;

    public static bool IsAnyUpgradeInProgress(Player player)
    {
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeData.upgrading) return true;
        return false;
    }
}
