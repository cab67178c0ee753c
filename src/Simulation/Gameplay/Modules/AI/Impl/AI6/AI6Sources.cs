using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>From where units best go to a building, and how many.</summary>
internal sealed class AI6Sources(Player player, AI6MapState mapState, AI6FreeUnits freeUnits)
{
    private readonly List<AttackDefendRank> attackDefendRanks = new(mapState.count);

    /// <summary>Help comes from far behind the front, attacks from where the most units are; near buildings come first for both.</summary>
    /// <returns>The best buildings first. The list lasts until the next question.</returns>
    public List<AttackDefendRank> Find(in Rank rank)
    {
        attackDefendRanks.Clear();
        foreach (var source in player.battle.gameplay.points)
        {
            if (freeUnits[source] <= 0 || source == rank.point || !source.garrison.HasWayTo(rank.point)) continue;
            if (rank.type == RankType.Attack && !player.values.orders.AllowsAttackFrom(source)) continue;
            var value = rank.type == RankType.Defense
                ? Distances.GetAvgDistanceToEnemyPoints(source, player)
                : mapState.GetPointState(source).availableUnits;
            var distance = Distances.GetDistanceBetweenPoints(source, rank.point);
            attackDefendRanks.AddInOrder(new(source, value / distance), (x, y) => x.r > y.r);
        }
        return attackDefendRanks;
    }

    /// <summary>
    /// How many units a building sends: as many as are needed, and more for those who will fall to towers on the way, if there are so many.
    /// </summary>
    public int CountToSend(PointInfo source, PointInfo target, int unitsDeficit, out int losses)
    {
        var free = freeUnits[source];
        var strength = AI6AttackNeed.GetDefenseToExpect(target) / player.strength.GetAttackOn(target);
        var units = int.Min(unitsDeficit, free);
        while (true)
        {
            losses = AIBase.GetTowersDamageOnRoute(source, target, units, player);
            if (units == free || units - strength * losses >= unitsDeficit) return units;
            units++;
        }
    }

    /// <param name="r">The higher the better.</param>
    public readonly record struct AttackDefendRank(PointInfo sourcePoint, float r);
}
