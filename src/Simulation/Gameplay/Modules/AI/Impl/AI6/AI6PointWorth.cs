using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Calculates how much buildings are worth to a computer player. Higher ranks are worth more.</summary>
public sealed class AI6PointWorth(AI6ComplexityInfo difficulty)
{
    private readonly float[][] villages = difficulty.worth.villages;

    /// <param name="ranks">One rank for each number of the player's forges, starting with 0. The last rank also applies to higher numbers.</param>
    public static float Choose(Player player, float[] ranks) => ranks[int.Min(player.values.smithies.smithyCount, ranks.Length - 1)];

    /// <summary>The rank that the building would have for the player if it were at this level.</summary>
    public float GetPointRank(Player player, PointInfo point, int level)
        => AIBase.GetWorth(point) * difficulty.GetPointRankFactor(point.index, player.battle.time.GetBattleTime()) * point.type switch
        {
            PointInfo.Type.House => GetVillageRank(player, level),
            PointInfo.Type.Domination or PointInfo.Type.KingOfTheHill => GetVillageRank(player, villages.Length),
            PointInfo.Type.Tower => difficulty.towerRankFactor * GetGuardRank(player, point),
            PointInfo.Type.Smithy => difficulty.smithyRankFactor * GetGuardRank(player, point),
            _ => 0,
        };

    private float GetVillageRank(Player player, int level) => Choose(player, villages[int.Clamp(level, 1, villages.Length) - 1]);

    /// <summary>The rank of a tower or forge. It grows with the number of the player's villages and of the routes nearby.</summary>
    private static float GetGuardRank(Player player, PointInfo point)
    {
        var own = BuildingValues.GetPointsOfSpecificTypeCount(player.battle, player, PointInfo.Type.House);
        var all = BuildingValues.GetPointsOfSpecificTypeCount(player.battle, null, PointInfo.Type.House);
        return own == 0 ? 0 : 2f * own / all * 5 * BuildingValues.GetRoadsCountWithinTowerRange(point);
    }
}
