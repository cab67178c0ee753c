using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>The player's forges, and the weapons that they make: each more lifts them by one level.</summary>
public sealed partial class Player
{
    // With all stars of morale and this many forges an army is as strong as it can be; players collect such moments.
    private const int MaxMoraleIndex = 5;
    private const int MaxSmithyCount = 4;

    public bool ignoreSmithies => values.ignoreSmithies || battle.ContainsFlag(BattleFlags.NoSmithies);

    /// <summary>The forge of the level whose weapons the army bears. None: bare hands.</summary>
    public BuildingParametersInfo? weapons => GetSmithy(values.currentWeaponLevel);

    private bool isStrongest => values.currentMoraleIndex == MaxMoraleIndex && values.smithyCount == MaxSmithyCount;

    /// <summary>The player has won or lost a building that changes weapons, such as a forge.</summary>
    public void OnPointActivated(BuildingInfo? building) => OnWeaponsChanged(building, UnitAnimationTask.AnimationType.Upgrade);

    public void OnPointDeactivated(BuildingInfo? building) => OnWeaponsChanged(building, UnitAnimationTask.AnimationType.Downgrade);

    private void OnWeaponsChanged(BuildingInfo? building, UnitAnimationTask.AnimationType type)
    {
        RecalculateCoefficients();
        if (building?.parameters is { playUnitsAnimation: true }) UnitAnimationTask.Add(this, type);
    }

    private void RecalculateSmithyLevel()
    {
        ref var values = ref this.values;
        values.smithyCount = (sbyte)customRules.GetSmithyCount(CountSmithies());
        values.currentWeaponLevel = ignoreSmithies ? (sbyte)0 : (sbyte)int.Min(battle.parameters.common.maxWeaponLevel, values.smithyCount);
        if (isStrongest) stats.Add(Key.MaxMoraleStarsAndMaxForges, 1);
        if (values.smithyCount > 0)
            stats.Set(Key.MaxAttackLevel, float.Max(stats.Get(Key.MaxAttackLevel), values.currentMoraleIndex + values.currentWeaponLevel));
    }

    private int CountSmithies()
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
        {
            ref var values = ref point.baseModule.values;
            if (values.type == PointInfo.Type.Smithy && values.owner == index && values.disabledByModCount < 1
                && battle.multiscreen.IsPointInsideScreen(this, point)) count++;
        }
        return count;
    }

    private BuildingParametersInfo? GetSmithy(int level) => level > 0 ? GetBuildingInfo(PointInfo.Type.Smithy, level)?.parameters : null;

    private float GetSmithyShield(BuildingParametersInfo? smithy) => customRules.GetSmithyShield(smithy?.shieldGlobalPercent ?? 1);

    private static float GetSmithyDamage(BuildingParametersInfo? smithy) => smithy?.damageGlobalPercent ?? 1;
}
