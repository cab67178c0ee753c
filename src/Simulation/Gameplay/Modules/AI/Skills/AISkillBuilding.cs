using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>The rule for skills that are cast on one building, and of which there is nothing more to know than on which.</summary>
/// <param name="measure">One of the methods below: how many units are at stake there; none when the building is out of the question.</param>
public sealed class AISkillBuilding(AIBase ai, SkillItem skill, Func<AISkillBuilding, AI6MapState.PointState, float?> measure)
    : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many seconds before the attackers help may come: earlier it would be over before it is needed.</summary>
    private const float Soon = 4;
    private const float FewestRecruits = 15;

    /// <summary>How many recruits a unit is worth that a tower has shot: it was already on its way.</summary>
    private const float KillWorth = 2;

    /// <summary>The enemies whom a tower would reach.</summary>
    private readonly SkillUnitsFilter outlook = new()
    {
        ownerFilter = PlayersModule.PlayersFilter.EnemiesAndNeutral,
        inRange = ai.player.buildings.GetBuildingInfo(PointInfo.Type.Tower, 1)?.parameters?.fireRange ?? 0,
    };

    protected override bool TryToUseSkill()
        => FindBestTarget(state => measure(this, state), leastUnits) is { } building && UseSkill(building.position);

    /// <summary>An own building that is about to fall.</summary>
    public static float? Falling(AISkillAssistantBase rule, AI6MapState.PointState state)
        => IsAttacked(rule, state) && state.fullDefense < 0 ? state.attackerUnitsOnTheWay : null;

    /// <summary>An own building where many will die soon, whoever wins.</summary>
    public static float? Besieged(AISkillAssistantBase rule, AI6MapState.PointState state)
        => IsAttacked(rule, state) ? state.attackerUnitsOnTheWay : null;

    /// <summary>An own building that is fought for at this moment.</summary>
    public static float? Embattled(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.point.owner == rule.player && state.point.fight.values is { attackTimer: > 0 } fight
            ? fight.lostDefenders + state.point.garrison.value : null;

    /// <summary>An own building near which most enemies are: a tower there would reach them.</summary>
    public static float? Outpost(AISkillBuilding rule, AI6MapState.PointState state)
        => state.point.owner == rule.player ? rule.reach.Count(rule.outlook, state.point.position) : null;

    /// <summary>A building of others that the player attacks.</summary>
    public static float? Target(AISkillAssistantBase rule, AI6MapState.PointState state)
        => !rule.IsFriend(state.point.owner) && state.playerUnitsOnTheWay[rule.player.index] > 0 ? state.availableUnits : null;

    /// <summary>A building where the player's attackers are about to fail, though fewer are inside: weaker walls can turn that.</summary>
    public static float? Stubborn(AISkillAssistantBase rule, AI6MapState.PointState state)
        => Target(rule, state) != null && state.minTimeToIncomeAttack <= Soon && state.fullDefense >= 0
            && state.availableUnits <= state.attackValueOnTheWay ? state.attackerUnitsOnTheWay : null;

    /// <summary>The building where an enemy has most units.</summary>
    public static float? Stronghold(AISkillAssistantBase rule, AI6MapState.PointState state)
        => rule.IsEnemy(state.point.owner) ? state.availableUnits : null;

    /// <summary>The building where an enemy has most units, if none of the player's own are on their way into the skill.</summary>
    public static float? QuietStronghold(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.playerUnitsOnTheWay[rule.player.index] == 0 ? Stronghold(rule, state) : null;

    /// <summary>The building that has done most for its owner since they have it, by recruits or by shots, if it can lose a level.</summary>
    public static float? Mainstay(AISkillAssistantBase rule, AI6MapState.PointState state)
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

    /// <summary>The building in peace where the player has most units.</summary>
    public static float? Reserves(AISkillAssistantBase rule, AI6MapState.PointState state)
        => state.point.owner == rule.player && state.attackerUnitsOnTheWay == 0 ? state.availableUnits : null;

    /// <summary>An own village in peace that can still make the most units, if the army may grow by so many.</summary>
    public static float? Roomy(AISkillBuilding rule, AI6MapState.PointState state)
    {
        if (Reserves(rule, state) == null || state.point.type != PointInfo.Type.House) return null;
        var room = state.point.houseModule.maxProductionValue - state.point.garrison.value;
        return room >= FewestRecruits && room <= rule.player.army.GetUnitsMaxCount() - rule.player.values.army.currentUnitsCount ? room : null;
    }

    /// <summary>An own building in peace whose next level would be the dearest.</summary>
    public static float? Upgradable(AISkillAssistantBase rule, AI6MapState.PointState state)
        => Reserves(rule, state) != null && !state.point.upgradeData.upgrading
            && BuildingValues.GetUpgradeCost(rule.player, state.point) is > 0 and var cost ? cost : null;

    /// <summary>
    /// The building where most units are about to arrive of whom the player knows what they want: their own, and those who attack them.
    /// </summary>
    public static float? Crossing(AISkillBuilding rule, AI6MapState.PointState state)
        => state.minTimeToIncomeAttack > Soon ? null
            : state.playerUnitsOnTheWay[rule.player.index] + (state.point.owner == rule.player ? state.attackerUnitsOnTheWay : 0);

    /// <summary>The building that most enemies are about to leave.</summary>
    public static float? Exit(AISkillBuilding rule, AI6MapState.PointState state)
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
