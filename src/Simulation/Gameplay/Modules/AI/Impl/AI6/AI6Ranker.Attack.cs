using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Where to attack, and with how many.</summary>
public partial class AI6Ranker
{
    /// <summary>A way as long as this takes nothing from the worth of a building.</summary>
    private const float maxDistance = 2400;

    /// <summary>Nothing else is worth as much as the building that decides the match.</summary>
    private const float victoryRank = 100_000;

    /// <summary>Also tells what an enemy thinks of a building of the player.</summary>
    public virtual Rank? GetAttackRank(Player player, PointInfo point)
    {
        var distance = GetAttackDistance(player, point);
        if (distance == 0) return null;
        var need = GetAttackNeed(player, point, distance * difficulty.attackDistanceFactor / player.strength.GetUnitsSpeed());
        if (need >= 0) need = int.Max(need, difficulty.GetMinGroupSize());
        var worth = GetPointRank(player, point, point.level) + GetPointRank(player, point, point.level - 1);
        var rank = (worth - need) / (AI6Shared.GetAvgDistanceToOwnPoints(point, player) / maxDistance);
        return new(RankType.Attack, point, point.isDeciding ? victoryRank : rank, need);
    }

    /// <summary>Something from that to the nearest own building to that to the farthest; 0 for no attack.</summary>
    public float GetAttackDistance(Player player, PointInfo point)
    {
        var safety = difficulty.shared.attackDistanceSafety;
        if (safety > 1) return 0;
        var average = AI6Shared.GetAvgDistanceToOwnPoints(point, player);
        return safety <= 0.5f
            ? Arithmetic.Lerp(AI6Shared.GetMinDistanceToOwnPoints(point, player), average, Arithmetic.Clamp01(2 * safety))
            : Arithmetic.Lerp(average, AI6Shared.GetMaxDistanceToOwnPoints(point, player), 2 * (safety - 0.5f));
    }

    /// <summary>Enough for all who are there or will be, less those of the player's side who are nearly there.</summary>
    /// <param name="time">Until the attackers arrive.</param>
    private int GetAttackNeed(Player player, PointInfo point, float time)
    {
        var state = mapState.GetPointState(point);
        var mine = state.teamUnitsOnTheWay[(int)player.team];
        var others = state.totalUnitsOnTheWay - mine;
        var help = !point.owner.info.isNeutral ? GetPossibleHelp(point, time) : GetCounterAttackToAwait(player, point);
        var strength = player.strength.GetAttackOn(point) / GetDefenseToExpect(point);
        var units = state.availableUnits;
        var production = AI6Shared.GetPointProductionSpeed(point);
        var growth = float.Min(time * production, float.Max(point.garrison.maxValue - units, 0));
        // units attack in rows, and between two of them the building makes new ones
        var rowTime = AI6Shared.GetUnitsRowSpawnTime(player);
        var fightGrowth = production * rowTime * MathF.Floor((units + growth) / strength / AI6Shared.maxUnitsInOneRow);
        var defenders = help + units + 1 + float.Max(growth, fightGrowth) + others;
        return (int)MathF.Ceiling(defenders / (strength - production * rowTime / AI6Shared.maxUnitsInOneRow)) - mine;
    }

    /// <summary>Those of whom a free building is only taken when they can be beaten, too.</summary>
    protected virtual float GetCounterAttackToAwait(Player player, PointInfo point) => point.isDeciding ? 0 : GetPossibleCounterAttack(player, point);

    /// <summary>The owner's morale may rise until the attackers arrive.</summary>
    public static float GetDefenseToExpect(PointInfo point)
        => point.defence.GetFullDefenseCoefficientForMorale(AI6Shared.GetMoralePointsForPlayerMoraleLevel(point.owner, 1));

    /// <summary>The enemies nearby, who could come as soon as the building is taken.</summary>
    public float GetPossibleCounterAttack(Player player, PointInfo point)
    {
        var radius = (AI6Shared.GetMinDistanceToOwnPoints(point, player) + AI6Shared.GetAvgDistanceToOwnPoints(point, player)) / 2;
        return SumEnemies(player, point, radius * difficulty.counterAttackScanRadiusFactor);
    }

    /// <summary>Those whom the owner could bring from its other buildings in the meantime.</summary>
    private float GetPossibleHelp(PointInfo point, float time)
    {
        var (owner, state) = (point.owner, mapState.GetPointState(point));
        var distance = AI6Shared.GetAvgDistanceToOwnPoints(point, owner);
        if (distance == 0) return 0;
        var help = (time - distance / owner.strength.GetUnitsSpeed()) * AI6Shared.maxUnitsInOneRow / AI6Shared.GetUnitsRowSpawnTime(owner);
        return help < 0 ? 0 : float.Min(help, owner.values.army.currentUnitsCount - state.availableUnits - state.defenderUnitsOnTheWay);
    }

    private float SumEnemies(Player player, PointInfo point, float radius)
    {
        var sum = 0f;
        foreach (var other in player.battle.gameplay.points)
        {
            if (!AI6Shared.IsEnemy(player, other)) continue;
            var distance = AI6Shared.GetDistanceBetweenPoints(point, other);
            if (distance >= 0 && distance <= radius) sum += mapState.GetPointState(other).availableUnits;
        }
        return sum;
    }
}
