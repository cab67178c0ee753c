using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>The distance of an attack, and the number of units it needs.</summary>
public sealed class AI6AttackNeed(AI6ComplexityInfo difficulty, AI6MapState mapState)
{
    private readonly AI6NearbyUnits nearbyUnits = new(difficulty, mapState);

    /// <summary>
    /// Estimates how far the player's units have to go to attack a building; 0 if the player never attacks. Depending on the difficulty, the result
    /// lies between the distances from the player's nearest and farthest building.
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

    /// <summary>How many units an attack needs, in addition to those of the player's team that are already on their way.</summary>
    /// <param name="distance">The distance that the attackers have to go.</param>
    /// <param name="counterAttack">
    /// The number of enemy units nearby that the attack must be able to beat, too. Only used if the building is neutral.
    /// </param>
    public int GetAttackNeed(Player player, PointInfo point, float distance, float counterAttack)
    {
        var time = distance * difficulty.attackDistanceFactor / player.strength.GetUnitsSpeed();
        var state = mapState.GetPointState(point);
        var mine = state.teamUnitsOnTheWay[(int)player.team];
        var others = state.totalUnitsOnTheWay - mine;
        var help = point.owner.info.isNeutral ? counterAttack : nearbyUnits.GetPossibleHelp(point, time);
        var strength = player.strength.GetAttackOn(point) / GetDefenseToExpect(point);
        var units = state.availableUnits;
        var production = BuildingValues.GetPointProductionSpeed(point);
        var growth = float.Min(time * production, float.Max(point.garrison.maxValue - units, 0));
        // units attack in rows, and the building produces new ones between two rows
        var rowTime = AI6Shared.GetUnitsRowSpawnTime(player);
        var fightGrowth = production * rowTime * MathF.Floor((units + growth) / strength / AI6Shared.maxUnitsInOneRow);
        var defenders = help + units + 1 + float.Max(growth, fightGrowth) + others;
        var need = (int)MathF.Ceiling(defenders / (strength - production * rowTime / AI6Shared.maxUnitsInOneRow)) - mine;
        return need < 0 ? need : int.Max(need, difficulty.GetMinGroupSize());
    }

    /// <summary>The defence of the building if its owner gains a morale level before the attackers arrive.</summary>
    public static float GetDefenseToExpect(PointInfo point)
        => point.defence.GetFullDefenseCoefficientForMorale(GetMoralePointsForPlayerMoraleLevel(point.owner, 1));

    /// <summary>The morale points required for the player's current morale level plus <paramref name="levelDelta"/>.</summary>
    public static float GetMoralePointsForPlayerMoraleLevel(Player player, int levelDelta)
    {
        var morale = player.battle.morale;
        return morale.GetMoralePointsFromLevel(morale.GetLevelIndexFromPoints(player.morale.moralePoints, out _) + levelDelta);
    }
}
