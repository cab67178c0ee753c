using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>What it is worth to hold a building.</summary>
public sealed class AI6PointWorth(AI6ComplexityInfo difficulty)
{
    /// <summary>More forges make no better weapons.</summary>
    private const int MostForges = 4;

    /// <summary>For villages by their level, and by the number of the player's forges: better weapons make it worth more to have many units.</summary>
    private static readonly float[][] villageRanks =
    [
        [22, 28.5f, 32, 34.5f, 36],
        [48, 59, 66, 71, 74],
        [78, 91.5f, 102, 109.5f, 114],
        [112, 126, 140, 150, 156],
        [150, 162.5f, 180, 192.5f, 200],
    ];

    public static int GetPlayerUpgradeLevel(Player player) => int.Min(player.values.smithies.smithyCount, MostForges);

    /// <summary>As if the building had this level, and were the player's.</summary>
    public float GetPointRank(Player player, PointInfo point, int level)
        => AIBase.GetWorth(point) * difficulty.GetPointRankFactor(point.index, player.battle.time.GetBattleTime()) * point.type switch
        {
            PointInfo.Type.House => GetVillageRank(player, level),
            PointInfo.Type.Domination or PointInfo.Type.KingOfTheHill => GetVillageRank(player, villageRanks.Length),
            PointInfo.Type.Tower => difficulty.towerRankFactor * GetGuardRank(player, point),
            PointInfo.Type.Smithy => difficulty.smithyRankFactor * GetGuardRank(player, point),
            _ => 0,
        };

    private static float GetVillageRank(Player player, int level)
        => villageRanks[int.Clamp(level, 1, villageRanks.Length) - 1][GetPlayerUpgradeLevel(player)];

    /// <summary>Who has many villages needs other buildings more, and most of all where many ways pass.</summary>
    private static float GetGuardRank(Player player, PointInfo point)
    {
        var own = BuildingValues.GetPointsOfSpecificTypeCount(player.battle, player, PointInfo.Type.House);
        var all = BuildingValues.GetPointsOfSpecificTypeCount(player.battle, null, PointInfo.Type.House);
        return own == 0 ? 0 : 2f * own / all * 5 * BuildingValues.GetRoadsCountWithinTowerRange(point);
    }
}
