using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>How far it is to an attack, and how many units it takes.</summary>
public sealed class AI6AttackNeed(AI6ComplexityInfo difficulty, AI6MapState mapState)
{
    private readonly AI6Surroundings surroundings = new(difficulty, mapState);

    /// <summary>
    /// How far the player expects to go for an attack: something between the ways from the nearest and from the farthest own building; 0 for no
    /// attack.
    /// </summary>
    public float GetAttackDistance(Player player, PointInfo point)
    {
        var safety = difficulty.shared.attackDistanceSafety;
        if (safety > 1) return 0;
        var average = Distances.GetAvgDistanceToOwnPoints(point, player);
        return safety <= 0.5f
            ? Arithmetic.Lerp(Distances.GetMinDistanceToOwnPoints(point, player), average, Arithmetic.Clamp01(2 * safety))
            : Arithmetic.Lerp(average, Distances.GetMaxDistanceToOwnPoints(point, player), 2 * (safety - 0.5f));
    }

    /// <summary>
    /// How many units an attack takes: enough for all who are there or will be, less those of the player's side who are nearly there.
    /// </summary>
    /// <param name="distance">How far the attackers have to go.</param>
    /// <param name="counterAttack">The enemies around the building who have to be beaten, too, when it belongs to nobody.</param>
    public int GetAttackNeed(Player player, PointInfo point, float distance, float counterAttack)
    {
        var time = distance * difficulty.attackDistanceFactor / player.strength.GetUnitsSpeed();
        var state = mapState.GetPointState(point);
        var mine = state.teamUnitsOnTheWay[(int)player.team];
        var others = state.totalUnitsOnTheWay - mine;
        var help = point.owner.info.isNeutral ? counterAttack : surroundings.GetPossibleHelp(point, time);
        var strength = player.strength.GetAttackOn(point) / GetDefenseToExpect(point);
        var units = state.availableUnits;
        var production = BuildingValues.GetPointProductionSpeed(point);
        var growth = float.Min(time * production, float.Max(point.garrison.maxValue - units, 0));
        // units attack in rows, and between two of them the building makes new ones
        var rowTime = AI6Shared.GetUnitsRowSpawnTime(player);
        var fightGrowth = production * rowTime * MathF.Floor((units + growth) / strength / AI6Shared.maxUnitsInOneRow);
        var defenders = help + units + 1 + float.Max(growth, fightGrowth) + others;
        var need = (int)MathF.Ceiling(defenders / (strength - production * rowTime / AI6Shared.maxUnitsInOneRow)) - mine;
        return need < 0 ? need : int.Max(need, difficulty.GetMinGroupSize());
    }

    /// <summary>The defence that attackers will meet. The owner's morale may rise until they arrive.</summary>
    public static float GetDefenseToExpect(PointInfo point)
        => point.defence.GetFullDefenseCoefficientForMorale(GetMoralePointsForPlayerMoraleLevel(point.owner, 1));

    /// <summary>The points of morale with which the player would stand so many levels higher.</summary>
    public static float GetMoralePointsForPlayerMoraleLevel(Player player, int levelDelta)
    {
        var morale = player.battle.morale;
        return morale.GetMoralePointsFromLevel(morale.GetLevelIndexFromPoints(player.morale.moralePoints, out _) + levelDelta);
    }
}
