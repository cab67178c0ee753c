using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The size of the army, its limit and its growth.</summary>
public sealed class PlayerArmy(Player player)
{
    private readonly Battle battle = player.battle;
    private readonly RemainingUnits remainingUnits = new(player);

    public event Action<Player>? onUnitsChanged;
    public event Action<Player>? onUnitsMaxChanged;

    /// <summary>
    /// Whether the player has any units, or can get new ones. The stored count can be outdated, so if it is 0, all buildings, groups and souls are
    /// checked.
    /// </summary>
    public bool hasAnyUnits => values.currentUnitsCount >= 1 || (!player.values.dead
        && (remainingUnits.HasAnyBuildingUnit() || remainingUnits.HasAnyGroupUnit() || remainingUnits.HasAnySoulUnit()));

    /// <summary>The size of the army, including units on their way, as a fraction of its limit.</summary>
    public float fullness => values.currentUnitsCount / GetUnitsMaxCount();

    private ref Values values => ref player.values.army;

    /// <summary>A factor for how fast the player's buildings produce units.</summary>
    public float GetIncreaseRate() => player.info.isNeutral
        ? 1
        : GetProductionFactor() * player.values.passiveSkills.buildingSpeedProduction * player.values.strength.pointsProductionSpeedCoefficient;

    /// <summary>A factor for the production speed, which decreases as the army approaches its limit.</summary>
    public float GetProductionFactor() => fullness switch
    {
        >= 1 => 0,
        >= 0.75f => 0.5f,
        >= 0.5f => 0.75f,
        _ => 1,
    };

    /// <summary>The limit for the size of the army. Clones created by skills and units that were in ambush don't count towards it.</summary>
    public float GetUnitsMaxCount()
        => battle.parameters.buildings.productionLimitMultiplier * values.currentUnitsMaxCount + values.currentClonedUnitsCount;

    public void RecalculateUnitsMaxCount()
    {
        var sum = 0;
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && battle.multiscreen.IsPointInsideScreen(player, point)) sum += point.garrison.maxValue;
        if (sum == values.currentUnitsMaxCount) return;
        values.currentUnitsMaxCount = sum;
        player.strength.RecalculateCoefficients();
        onUnitsMaxChanged?.Invoke(player);
    }

    public void AddUnits(int count) => ChangeUnitsCount(int.Max(0, values.currentUnitsCount + count));

    public void SubtractUnits(int count) => AddUnits(-count);

    /// <summary>Takes over the numbers that <see cref="ArmyCounts"/> has last counted.</summary>
    internal void RecalcUnitsCount()
    {
        ref var stats = ref player.stats;
        ref readonly var army = ref battle.players.armies[player.index];
        stats.Set(PlayerStatistic.Key.PointsCount, army.points);
        stats.Set(PlayerStatistic.Key.MaxUnitsOnTheField, float.Max(stats.Get(PlayerStatistic.Key.MaxUnitsOnTheField), army.walking));
        values.currentClonedUnitsCount = army.clones;
        if (values.currentUnitsCount != army.total) ChangeUnitsCount(army.total);
    }

    internal void CheckAndUnfreezeUnits()
        => values.needUnfreezeAllClones = !battle.players.armies[player.index].hasRealGroup && !remainingUnits.HasAnyBuildingUnit();

    /// <summary>Resets the army, since all units and buildings now belong to another player.</summary>
    internal void Clear()
    {
        values.currentUnitsCount = 0;
        values.currentUnitsMaxCount = 0;
        player.strength.RecalculateCoefficients();
        RaiseUnitsChanged();
    }

    /// <summary>Called when the match has jumped to another time.</summary>
    internal void OnStateRestored() => RaiseUnitsChanged();

    private void ChangeUnitsCount(int count)
    {
        values.currentUnitsCount = count;
        player.strength.RecalculateCoefficients();
        onUnitsChanged?.Invoke(player);
    }

    private void RaiseUnitsChanged()
    {
        onUnitsChanged?.Invoke(player);
        onUnitsMaxChanged?.Invoke(player);
    }

    public struct Values
    {
        public int currentUnitsCount;
        public int currentClonedUnitsCount;
        public int currentUnitsMaxCount;

        /// <summary>
        /// Whether the player has only clones and units from an ambush left, and no building that can make new units. The clones and the units from
        /// the ambush then count towards the limit of the army.
        /// </summary>
        public bool needUnfreezeAllClones;
    }
}

/// <summary>Checks whether a player has any units left, and where.</summary>
internal sealed class RemainingUnits(Player player)
{
    private readonly Battle battle = player.battle;

    /// <summary>
    /// Whether the player has units in buildings, or can get new ones there. Buildings that another player holds only for a time count, too.
    /// </summary>
    public bool HasAnyBuildingUnit()
    {
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && (point.garrison.value >= 1 || MakesUnits(point))
                && battle.multiscreen.IsPointInsideScreen(player, point)) return true;
        return player.buildings.HasPossessedBuilding();
    }

    public bool HasAnyGroupUnit()
    {
        foreach (var group in battle.units.groups)
            if (group.owner == player && group.values.count > group.values.deadCount) return true;
        return false;
    }

    public bool HasAnySoulUnit()
    {
        foreach (var slot in battle.currentState.souls.In(battle.currentState.lists.value.souls))
            if (battle.currentState.souls[slot].targetOwner == player.index) return true;
        return false;
    }

    private bool MakesUnits(PointInfo point)
    {
        ref var upgrade = ref point.upgradeData;
        return point.parameters.increaseTime > 0
            || (upgrade.upgrading && battle.buildings[upgrade.upgradeResult]!.parameters!.increaseTime > 0)
            || point.GetFirstOrDefaultModificator<PointsCastBuilding.Modificator>()?.IsSourceVillage(point) == true;
    }
}
