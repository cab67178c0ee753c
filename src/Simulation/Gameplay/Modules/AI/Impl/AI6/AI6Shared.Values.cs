using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>What buildings are worth, make and cost.</summary>
public static partial class AI6Shared
{
    /// <summary>A cautious guess at how many leave a building side by side.</summary>
    public const int maxUnitsInOneRow = 6;

    /// <summary>The seconds from one row to the next.</summary>
    public static float GetUnitsRowSpawnTime(Player player)
        => player.battle.parameters.units.rowsOffset / player.strength.GetUnitsSpeed();

    /// <summary>How many ways a tower would watch here.</summary>
    public static int GetRoadsCountWithinTowerRange(PointInfo point)
    {
        var (count, range) = (0, point.towerModule.range.radius.x);
        foreach (var route in point.battle.routes.routes)
            if (route.spline.GetTowerCoverageDistance(point.index, range) > 0) count++;
        return count;
    }

    /// <param name="player">None: everybody's.</param>
    public static int GetPointsOfSpecificTypeCount(Battle battle, Player? player, PointInfo.Type type)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == type && (player == null || point.owner == player)) count++;
        return count;
    }

    /// <summary>Whether the match is about this building.</summary>
    public static bool IsObjectivePoint(PointInfo point, ModType modes)
        => ((modes & ModType.Domination) != 0 && point.isDominationPoint) || ((modes & ModType.KingOfTheHill) != 0 && point.isKingOfTheHillPoint);

    /// <param name="player">None: everybody's.</param>
    public static int GetObjectivePointsCount(Battle battle, ModType modes, Player? player)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (IsObjectivePoint(point, modes) && (player == null || point.owner == player)) count++;
        return count;
    }

    /// <summary>Who holds the buildings that a match of domination is about. The others belong to nobody.</summary>
    public static (int total, int own, int enemy) CountDominationPoints(Player player)
    {
        var total = GetObjectivePointsCount(player.battle, ModType.Domination, null);
        var own = GetObjectivePointsCount(player.battle, ModType.Domination, player);
        return (total, own, total - own - GetObjectivePointsCount(player.battle, ModType.Domination, player.battle.players.neutral));
    }

    public static bool IsProductionPointType(PointInfo.Type type)
        => type is PointInfo.Type.House or PointInfo.Type.Domination or PointInfo.Type.KingOfTheHill;

    /// <summary>In units per second.</summary>
    public static float GetPointProductionSpeed(PointInfo point) => IsProductionPointType(point.type) && point.parameters.increaseTime > 0
        ? point.houseModule.values.productionSpeedCoefficient / 100f / point.parameters.increaseTime
        : 0;

    /// <summary>0 when there is no next level.</summary>
    public static int GetUpgradeCost(Player player, PointInfo point)
        => player.buildings.FindUpgrade(point, Action.UpgradeToNextLevel)?.GetBuildingCost(point) ?? 0;

    /// <summary>Its owner has all that the next level takes.</summary>
    public static bool CanUpgrade(PointInfo point)
        => point.owner.buildings.FindUpgrade(point, Action.UpgradeToNextLevel) is { } next && point.upgradeRules.CanUpgradeTo(next);

    /// <summary>0 when the player's people don't build that.</summary>
    public static int GetConvertCost(Player player, PointInfo point, PointInfo.Type type)
        => player.buildings.GetBuildingInfo(type, 1)?.GetBuildingCost(point) ?? 0;

    public static bool IsAnyUpgradeInProgress(Player player)
    {
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeData.upgrading) return true;
        return false;
    }

    /// <summary>The morale with which the player would stand so many levels higher.</summary>
    public static float GetMoralePointsForPlayerMoraleLevel(Player player, int levelDelta)
    {
        var morale = player.battle.morale;
        return morale.GetMoralePointsFromLevel(morale.GetLevelIndexFromPoints(player.morale.moralePoints, out _) + levelDelta);
    }

    /// <summary>What all together still have to hold the hill, and the one who is nearest to victory.</summary>
    public static void GetKingOfTheHillPointStats(Player player, out float sumScore, out float minEnemyScore)
    {
        (sumScore, minEnemyScore) = (0, player.battle.mapHeader.kingOfTheHillFFAScore);
        foreach (var other in player.battle.players.players)
        {
            sumScore += other.kingOfTheHillScore;
            if (other != player) minEnemyScore = float.Min(minEnemyScore, other.kingOfTheHillScore);
        }
    }
}
