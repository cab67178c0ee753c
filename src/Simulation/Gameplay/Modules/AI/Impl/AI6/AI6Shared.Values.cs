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
    public static float GetUnitsRowSpawnTime(Player player) => player.battle.parameters.units.rowsOffset / player.GetUnitsSpeed();

    /// <summary>How many ways a tower would watch here.</summary>
    public static int GetRoadsCountWithinTowerRange(PointInfo point)
        => point.battle.routes.routes.Count(route => route.spline.GetTowerCoverageDistance(point.index, point.towerModule.range.radius.x) > 0);

    /// <param name="player">None: everybody's.</param>
    public static int GetPointsOfSpecificTypeCount(Battle battle, Player? player, PointInfo.Type type)
        => battle.gameplay.points.Count(point => point.type == type && (player == null || point.owner == player));

    /// <summary>Whether the match is about this building.</summary>
    public static bool IsObjectivePoint(PointInfo point, ModType modes)
        => ((modes & ModType.Domination) != 0 && point.isDominationPoint) || ((modes & ModType.KingOfTheHill) != 0 && point.isKingOfTheHillPoint);

    /// <param name="player">None: everybody's.</param>
    public static int GetObjectivePointsCount(Battle battle, ModType modes, Player? player)
        => battle.gameplay.points.Count(point => IsObjectivePoint(point, modes) && (player == null || point.owner == player));

    public static bool IsProductionPointType(PointInfo.Type type)
        => type is PointInfo.Type.House or PointInfo.Type.Domination or PointInfo.Type.KingOfTheHill;

    /// <summary>In units per second.</summary>
    public static float GetPointProductionSpeed(PointInfo point) => IsProductionPointType(point.type) && point.parameters.increaseTime > 0
        ? point.houseModule.values.productionSpeedCoefficient / 100f / point.parameters.increaseTime
        : 0;

    /// <summary>0 when there is no next level.</summary>
    public static int GetUpgradeCost(Player player, PointInfo point)
        => player.FindUpgrade(point, Action.UpgradeToNextLevel)?.GetBuildingCost(point) ?? 0;

    /// <summary>0 when the player's people don't build that.</summary>
    public static int GetConvertCost(Player player, PointInfo point, PointInfo.Type type)
        => player.GetBuildingInfo(type, 1)?.GetBuildingCost(point) ?? 0;

    public static bool IsAnyUpgradeInProgress(Player player)
        => player.battle.gameplay.points.Exists(point => point.owner == player && point.baseModule.values.upgradeData.upgrading);

    /// <summary>The morale with which the player would stand so many levels higher.</summary>
    public static float GetMoralePointsForPlayerMoraleLevel(Player player, int levelDelta)
    {
        var morale = player.battle.morale;
        return morale.GetMoralePointsFromLevel(morale.GetLevelIndexFromPoints(player.moralePoints, out _) + levelDelta);
    }

    /// <summary>What all together still have to hold the hill, and the one who is nearest to victory.</summary>
    public static void GetKingOfTheHillPointStats(Player player, out float sumScore, out float minEnemyScore)
    {
        var battle = player.battle;
        sumScore = battle.players.players.Sum(other => other.kingOfTheHillScore);
        minEnemyScore = battle.players.players.Where(other => other != player).Select(other => other.kingOfTheHillScore)
            .Append(battle.mapHeader.kingOfTheHillFFAScore).Min();
    }
}
