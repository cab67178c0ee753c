using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>The number of units that each building can spare.</summary>
public sealed class AI6FreeUnits(AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
{
    /// <summary>How many units more than needed stay in a building under attack.</summary>
    private const int Margin = 5;

    private readonly int[] counts = new int[mapState.count];
    private readonly AI6NearbyUnits nearbyUnits = new(difficulty, mapState);

    public int total => counts.Sum();

    private bool isArmyFull => player.values.army.currentUnitsCount >= difficulty.shared.fullArmy * player.army.GetUnitsMaxCount();

    public ref int this[PointInfo point] => ref counts[point.index];

    /// <param name="actions">The possible actions. They show which buildings have to be defended.</param>
    public void Count(List<Rank> actions)
    {
        foreach (var point in player.battle.gameplay.points) this[point] = point.owner == player ? CountFree(point) : 0;
        foreach (var rank in actions)
            if (rank.type == RankType.Defense && rank.point.owner == player) this[rank.point] = CountFreeUnderAttack(rank);
    }

    /// <summary>The number of units that a building can spare. Some may have to stay in case of a counterattack.</summary>
    private int CountFree(PointInfo point)
    {
        var available = (int)mapState.GetPointState(point).availableUnits;
        var factor = difficulty.shared.reserveUnitsForCounterAttackFactor;
        if (factor <= 0) return available;
        var reserve = MathF.Ceiling(factor * nearbyUnits.GetPossibleCounterAttack(player, point, onlyPeople: isArmyFull));
        return int.Max(available - (int)reserve, 0);
    }

    private int CountFreeUnderAttack(in Rank defense)
    {
        var state = mapState.GetPointState(defense.point);
        var surplus = -(state.defenderUnitsOnTheWay + defense.need);
        return int.Clamp(surplus - Margin, 0, (int)state.availableUnits);
    }
}
