using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>What buildings are worth, and whether they would be worth more as others.</summary>
public partial class AI6Ranker
{
    /// <summary>More forges make no better weapons.</summary>
    private const int MostForges = 4;

    // By the number of the player's forges: better weapons make it worth more to have many units.

    /// <summary>What it is worth to hold a village, by its level.</summary>
    private static readonly float[][] villageRanks =
    [
        [22, 28.5f, 32, 34.5f, 36],
        [48, 59, 66, 71, 74],
        [78, 91.5f, 102, 109.5f, 114],
        [112, 126, 140, 150, 156],
        [150, 162.5f, 180, 192.5f, 200],
    ];

    /// <summary>How good it is to make the next level of a village, by its present one.</summary>
    private static readonly float[][] upgradeVillageRanks =
    [
        [30, 26.25f, 31.5f, 35.25f, 37.5f],
        [25, 21.875f, 26.25f, 29.375f, 31.25f],
        [16, 14, 16.8f, 18.8f, 20],
    ];

    private static readonly Conversion toHouse = new(RankType.ConvertToHouse, PointInfo.Type.House, [50, 50, 50, 50, 50]);
    private static readonly Conversion toSmithy = new(RankType.ConvertToSmithy, PointInfo.Type.Smithy, [60, 50, 40, 30, 0]);
    private static readonly Conversion toTower = new(RankType.ConvertToTower, PointInfo.Type.Tower, [5, 10, 15, 20, 30]);

    public static int GetPlayerUpgradeLevel(Player player) => int.Min(player.values.smithies.smithyCount, MostForges);

    /// <summary>What it would be worth for a player to hold a building of this level.</summary>
    public float GetPointRank(Player player, PointInfo point, int level)
        => AIBase.GetWorth(point) * difficulty.GetPointRankFactor(point.index, battleTime) * point.type switch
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
        var own = AI6Shared.GetPointsOfSpecificTypeCount(player.battle, player, PointInfo.Type.House);
        var all = AI6Shared.GetPointsOfSpecificTypeCount(player.battle, null, PointInfo.Type.House);
        return own == 0 ? 0 : 2f * own / all * 5 * AI6Shared.GetRoadsCountWithinTowerRange(point);
    }

    public virtual Rank? GetUpgradeRank(Player player, PointInfo point)
    {
        if (point.level > upgradeVillageRanks.Length) return null;
        var need = AI6Shared.GetUpgradeCost(player, point);
        return point.type switch
        {
            PointInfo.Type.House => new(RankType.Upgrade, point, upgradeVillageRanks[point.level - 1][GetPlayerUpgradeLevel(player)], need),
            PointInfo.Type.Tower => new(RankType.Upgrade, point, GetPointRank(player, point, point.level), need),
            _ => null,
        };
    }

    /// <summary>The first kind counts that would be worth more.</summary>
    public Rank? GetConvertRank(Player player, PointInfo point) => point.type switch
    {
        PointInfo.Type.House => GetConvertRank(player, point, toSmithy) ?? GetConvertRank(player, point, toTower),
        PointInfo.Type.Smithy => GetConvertRank(player, point, toHouse) ?? GetConvertRank(player, point, toTower),
        PointInfo.Type.Tower => GetConvertRank(player, point, toHouse) ?? GetConvertRank(player, point, toSmithy),
        _ => null,
    };

    private Rank? GetConvertRank(Player player, PointInfo point, Conversion conversion)
    {
        var rank = conversion.ranks[GetPlayerUpgradeLevel(player)];
        if (GetPointRank(player, point, point.level) >= rank) return null;
        return new(conversion.type, point, rank, AI6Shared.GetConvertCost(player, point, conversion.target));
    }

    /// <param name="ranks">What is worth less than this had better become the target.</param>
    private sealed record Conversion(RankType type, PointInfo.Type target, float[] ranks);
}
