using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>The weapon level of the player's army, which depends on the number of forges.</summary>
public sealed class PlayerSmithies(Player player)
{
    // With both of these values, the statistics count the army as strongest.
    private const int MaxMoraleIndex = 5;
    private const int MaxSmithyCount = 4;

    private readonly Battle battle = player.battle;

    public bool ignoreSmithies => battle.ContainsFlag(BattleFlags.NoSmithies);

    /// <summary>The forge whose level matches the weapons of the army; null without weapons.</summary>
    public BuildingParametersInfo? weapons => GetSmithy(values.currentWeaponLevel);

    internal bool isStrongest
        => player.values.morale.currentMoraleIndex == MaxMoraleIndex && values.smithyCount == MaxSmithyCount;

    private ref Values values => ref player.values.smithies;

    /// <summary>Called when a building starts to work for the player, for example after a capture or an upgrade. Updates the weapons.</summary>
    public void OnPointActivated(BuildingInfo? building) => OnWeaponsChanged(building, UnitAnimationTask.AnimationType.Upgrade);

    public void OnPointDeactivated(BuildingInfo? building) => OnWeaponsChanged(building, UnitAnimationTask.AnimationType.Downgrade);

    /// <summary>The forge of this level; null for level 0.</summary>
    public BuildingParametersInfo? GetSmithy(int level)
        => level > 0 ? player.buildings.GetBuildingInfo(PointInfo.Type.Smithy, level)?.parameters : null;

    internal void RecalculateSmithyLevel()
    {
        ref var values = ref this.values;
        ref var stats = ref player.stats;
        values.smithyCount = (sbyte)player.customRules.army.GetSmithyCount(CountSmithies());
        values.currentWeaponLevel = ignoreSmithies ? (sbyte)0 : (sbyte)int.Min(battle.parameters.common.maxWeaponLevel, values.smithyCount);
        if (isStrongest) stats.Add(Key.MaxMoraleStarsAndMaxForges, 1);
        if (values.smithyCount <= 0) return;
        var attackLevel = player.values.morale.currentMoraleIndex + values.currentWeaponLevel;
        stats.Set(Key.MaxAttackLevel, float.Max(stats.Get(Key.MaxAttackLevel), attackLevel));
    }

    private void OnWeaponsChanged(BuildingInfo? building, UnitAnimationTask.AnimationType type)
    {
        player.strength.RecalculateCoefficients();
        if (building?.parameters is { playUnitsAnimation: true }) UnitAnimationTask.Add(player, type);
    }

    private int CountSmithies()
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Smithy && point.owner == player && !point.shutdown.isDisabled
                && battle.multiscreen.IsPointInsideScreen(player, point)) count++;
        return count;
    }

    public struct Values
    {
        /// <summary>The number of the player's active forges, including those that special rules add.</summary>
        public sbyte smithyCount;

        /// <summary>The weapon level of the army; 0 without forges, or if they have no effect in this match.</summary>
        public sbyte currentWeaponLevel;
    }
}
