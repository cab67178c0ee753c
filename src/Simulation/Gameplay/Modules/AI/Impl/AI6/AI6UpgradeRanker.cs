using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Ranks the upgrades and conversions of a building.</summary>
public sealed class AI6UpgradeRanker(AI6ComplexityInfo difficulty)
{
    private readonly float[][] upgrades = difficulty.worth.upgrades;
    private readonly Conversion toHouse = new(RankType.ConvertToHouse, PointInfo.Type.House, difficulty.worth.newVillage);
    private readonly Conversion toSmithy = new(RankType.ConvertToSmithy, PointInfo.Type.Smithy, difficulty.worth.newSmithy);
    private readonly Conversion toTower = new(RankType.ConvertToTower, PointInfo.Type.Tower, difficulty.worth.newTower);
    private readonly AI6PointWorth worth = new(difficulty);

    public Rank? GetUpgradeRank(Player player, PointInfo point)
    {
        if (point.level > upgrades.Length) return null;
        var need = BuildingValues.GetUpgradeCost(player, point);
        return point.type switch
        {
            PointInfo.Type.House => new(RankType.Upgrade, point, AI6PointWorth.Choose(player, upgrades[point.level - 1]), need),
            PointInfo.Type.Tower => new(RankType.Upgrade, point, worth.GetPointRank(player, point, point.level), need),
            _ => null,
        };
    }

    /// <summary>Ranks the conversion of a building to the first type that would rank higher than the current one; null if there is none.</summary>
    public Rank? GetConvertRank(Player player, PointInfo point) => point.type switch
    {
        PointInfo.Type.House => GetConvertRank(player, point, toSmithy) ?? GetConvertRank(player, point, toTower),
        PointInfo.Type.Smithy => GetConvertRank(player, point, toHouse) ?? GetConvertRank(player, point, toTower),
        PointInfo.Type.Tower => GetConvertRank(player, point, toHouse) ?? GetConvertRank(player, point, toSmithy),
        _ => null,
    };

    private Rank? GetConvertRank(Player player, PointInfo point, Conversion conversion)
    {
        var rank = AI6PointWorth.Choose(player, conversion.ranks);
        if (worth.GetPointRank(player, point, point.level) >= rank) return null;
        return new(conversion.type, point, rank, BuildingValues.GetConvertCost(player, point, conversion.target));
    }

    /// <param name="ranks">The rank of the new building for each number of the player's forges, starting with 0.</param>
    private sealed record Conversion(RankType type, PointInfo.Type target, float[] ranks);
}
