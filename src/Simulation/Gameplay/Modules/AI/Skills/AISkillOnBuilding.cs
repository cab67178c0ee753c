using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>The rule for skills that are cast on a building, and for which only the choice of the building matters.</summary>
/// <param name="measure">One of the methods below, which return the value of a building, or null to exclude it.</param>
public sealed class AISkillOnBuilding(AIBase ai, SkillItem skill, Func<AISkillOnBuilding, AI6MapState.PointState, float?> measure)
    : AISkillAssistantBase(ai, skill)
{
    /// <summary>Some skills are cast at most this many seconds before attackers arrive, so that the effect doesn't end too early.</summary>
    private const float Soon = 4;
    private const float MinRecruits = 15;

    /// <summary>A kill by a tower counts as much as this many produced units.</summary>
    private const float KillWorth = 2;

    /// <summary>Selects enemy and neutral units within the range of a level 1 tower.</summary>
    private readonly SkillUnitsFilter nearbyUnits = new()
    {
        ownerFilter = PlayersModule.PlayersFilter.EnemiesAndNeutral,
        inRange = ai.player.buildings.GetBuildingInfo(PointInfo.Type.Tower, 1)?.parameters?.fireRange ?? 0,
    };

    protected override bool TryToUseSkill() => FindBestTarget(state => measure(this, state), minUnits) is { } building && UseSkill(building.position);

    /// <summary>An own building that is about to fall.</summary>
    public static float? Falling(AISkillAssistantBase rule, AI6MapState.PointState state)
        => IsAttacked(rule, state) && state.fullDefense < 0 ? state.attackerUnitsOnTheWay : null;

    /// <summary>Among the player's buildings that attackers will soon reach, the one with the most attackers.</summary>
    public static float? Besieged(AISkillAssistantBase rule, AI6MapState.PointState state)
        => IsAttacked(rule, state) ? state.attackerUnitsOnTheWay : null;

    /// <summary>An own building that is being attacked right now.</summary>
    public static float? UnderAttack(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.point.owner == rule.player && state.point.fight.values is { attackTimer: > 0 } fight
            ? fight.lostDefenders + state.point.garrison.value : null;

    /// <summary>Among the player's buildings, the one with the most enemy and neutral units around it.</summary>
    public static float? MostSurrounded(AISkillOnBuilding rule, AI6MapState.PointState state)
        => state.point.owner == rule.player ? rule.hitCount.Count(rule.nearbyUnits, state.point.position) : null;

    /// <summary>An enemy or neutral building that the player attacks.</summary>
    public static float? Target(AISkillAssistantBase rule, AI6MapState.PointState state)
        => !rule.IsFriend(state.point.owner) && state.playerUnitsOnTheWay[rule.player.index] > 0 ? state.availableUnits : null;

    /// <summary>A building where the player's attack will soon fail unless the defence becomes weaker.</summary>
    public static float? ResistingTarget(AISkillAssistantBase rule, AI6MapState.PointState state)
        => Target(rule, state) != null && state.minTimeToIncomeAttack <= Soon && state.fullDefense >= 0
            && state.availableUnits <= state.attackValueOnTheWay ? state.attackerUnitsOnTheWay : null;

    /// <summary>The enemy building with the largest garrison.</summary>
    public static float? LargestEnemyGarrison(AISkillAssistantBase rule, AI6MapState.PointState state)
        => rule.IsEnemy(state.point.owner) ? state.availableUnits : null;

    /// <summary>Among the enemy buildings to which no units of the player are on their way, the one with the largest garrison.</summary>
    public static float? LargestUnattackedGarrison(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.playerUnitsOnTheWay[rule.player.index] == 0 ? LargestEnemyGarrison(rule, state) : null;

    /// <summary>
    /// Among the buildings of other teams that can lose a level, the one that has produced or killed the most units for its current owner.
    /// </summary>
    public static float? MostProductive(AISkillAssistantBase rule, AI6MapState.PointState state)
    {
        var point = state.point;
        if (rule.IsFriend(point.owner) || point.level <= 1) return null;
        return point.type switch
        {
            PointInfo.Type.House => point.houseModule.values.producedUnits,
            PointInfo.Type.Tower => point.towerModule.values.killCount * KillWorth,
            _ => null,
        };
    }

    /// <summary>Among the player's buildings that aren't under attack, the one with the largest garrison.</summary>
    public static float? LargestSafeGarrison(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.point.owner == rule.player && state.attackerUnitsOnTheWay == 0 ? state.availableUnits : null;

    /// <summary>Among the player's villages that aren't under attack, the one with the most room for new units.</summary>
    public static float? MostFreeSpace(AISkillOnBuilding rule, AI6MapState.PointState state)
    {
        if (LargestSafeGarrison(rule, state) == null || state.point.type != PointInfo.Type.House) return null;
        var room = state.point.houseModule.maxProductionValue - state.point.garrison.value;
        return room >= MinRecruits && room <= rule.player.army.GetUnitsMaxCount() - rule.player.values.army.currentUnitsCount ? room : null;
    }

    /// <summary>Among the player's buildings that aren't under attack, the one with the most expensive next level.</summary>
    public static float? MostExpensiveUpgrade(AISkillAssistantBase rule, AI6MapState.PointState state)
        => LargestSafeGarrison(rule, state) != null && !state.point.upgradeData.upgrading
            && BuildingValues.GetUpgradeCost(rule.player, state.point) is > 0 and var cost ? cost : null;

    /// <summary>
    /// Among the buildings that attackers will soon reach, the one with the most units on their way to it. Of these units, only the player's own and
    /// those that attack the player's building count.
    /// </summary>
    public static float? MostApproached(AISkillOnBuilding rule, AI6MapState.PointState state)
        => state.minTimeToIncomeAttack > Soon ? null
            : state.playerUnitsOnTheWay[rule.player.index] + (state.point.owner == rule.player ? state.attackerUnitsOnTheWay : 0);

    /// <summary>The enemy building that the most units are about to leave.</summary>
    public static float? MostDepartures(AISkillOnBuilding rule, AI6MapState.PointState state)
    {
        if (!rule.IsEnemy(state.point.owner)) return null;
        var coming = 0;
        foreach (var group in rule.battle.units.groups)
            if (group.fromPoint == state.point && !group.closed && rule.Sees(group)) coming += group.values.needCount - group.values.count;
        return coming;
    }

    private static bool IsAttacked(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.point.owner == rule.player && state.attackerUnitsOnTheWay > 0 && state.minTimeToIncomeAttack <= Soon;
}
