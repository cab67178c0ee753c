using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>How good it would be to build on at a building, or to make another one of it.</summary>
public sealed class AI6BuildingRanker(AI6ComplexityInfo difficulty)
{
    // All by the number of the player's forges.

    /// <summary>For the next level of a village, by its present one.</summary>
    private static readonly float[][] upgradeVillageRanks =
    [
        [30, 26.25f, 31.5f, 35.25f, 37.5f],
        [25, 21.875f, 26.25f, 29.375f, 31.25f],
        [16, 14, 16.8f, 18.8f, 20],
    ];

    private static readonly Conversion toHouse = new(RankType.ConvertToHouse, PointInfo.Type.House, [50, 50, 50, 50, 50]);
    private static readonly Conversion toSmithy = new(RankType.ConvertToSmithy, PointInfo.Type.Smithy, [60, 50, 40, 30, 0]);
    private static readonly Conversion toTower = new(RankType.ConvertToTower, PointInfo.Type.Tower, [5, 10, 15, 20, 30]);

    private readonly AI6PointWorth worth = new(difficulty);

    public Rank? GetUpgradeRank(Player player, PointInfo point)
    {
        if (point.level > upgradeVillageRanks.Length) return null;
        var need = BuildingValues.GetUpgradeCost(player, point);
        return point.type switch
        {
            PointInfo.Type.House => new(RankType.Upgrade, point, upgradeVillageRanks[point.level - 1][AI6PointWorth.GetPlayerUpgradeLevel(player)], need),
            PointInfo.Type.Tower => new(RankType.Upgrade, point, worth.GetPointRank(player, point, point.level), need),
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
        var rank = conversion.ranks[AI6PointWorth.GetPlayerUpgradeLevel(player)];
        if (worth.GetPointRank(player, point, point.level) >= rank) return null;
        return new(conversion.type, point, rank, BuildingValues.GetConvertCost(player, point, conversion.target));
    }

    /// <param name="ranks">What is worth less than this had better become the target.</param>
    private sealed record Conversion(RankType type, PointInfo.Type target, float[] ranks);
}
