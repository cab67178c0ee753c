using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

// Each of these rules is for one skill or a few similar ones.

/// <summary>Equalises the morale of all players when the player's own is far below the average.</summary>
public sealed class AISkillAverageMorale(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many stars the player's morale must be below the average.</summary>
    private const float MinGain = 2;

    protected override bool TryToUseSkill()
    {
        var average = battle.players.alivePlayers.Average(other => other.morale.GetMoraleStarsCount());
        return player.morale.GetMoraleStarsCount() + MinGain <= average && FindBestTarget(_ => 0) is { } anywhere && UseSkill(anywhere.position);
    }
}

/// <summary>Places mines where the largest attacking group will pass in a moment.</summary>
public sealed class AISkillMines(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>For how many seconds the mines are ready before the enemies reach them.</summary>
    private const float Reserve = 1.7f;

    /// <summary>Seconds between the cast and the arrival of the group at the mines.</summary>
    private readonly float lead = Reserve + (FindEffect<PositionMines>(skill)?.additionalActivationDelay ?? 0);

    protected override bool TryToUseSkill()
    {
        UnitGroup? largest = null;
        foreach (var group in battle.units.groups)
            if (CanTrap(group) && group.countWithoutDead >= (largest?.countWithoutDead ?? minUnits)) largest = group;
        if (largest == null) return false;
        var (spline, progress) = (largest.route.spline, largest.progress);
        var passed = spline.length - progress.minDistanceToTarget * (1 - lead / progress.minTimeToTarget);
        return UseSkill(spline.GetPosition(0, passed, largest.direction));
    }

    /// <summary>Whether a group attacks the player and will arrive after the mines are ready.</summary>
    private bool CanTrap(UnitGroup group)
    {
        if (group.toPoint.owner != player || IsFriend(group.owner) || !Sees(group)) return false;
        var time = group.progress.minTimeToTarget;
        return time > lead && float.IsFinite(time);
    }
}

/// <summary>Refills the player's building that lacks the most units.</summary>
public sealed class AISkillRecoverUnits(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly float share = FindEffect<PointsRecoverUnits>(skill)?.recoverPercentTarget ?? 0;

    protected override bool TryToUseSkill() => FindBestTarget(CountMissing, minUnits) is { } building && UseSkill(building.position);

    /// <summary>
    /// The number of units missing up to the share that the skill refills; null if the building is about to fall or isn't the player's.
    /// </summary>
    private float? CountMissing(AI6MapState.PointState state)
        => state.point.owner == player && state.fullDefense >= 0 ? share * state.point.garrison.maxValue - state.point.garrison.value : null;
}

/// <summary>Redirects the units that the player's villages produce to the player's building closest to an enemy.</summary>
public sealed class AISkillRedirectProduction(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly float duration = skill.skillData.items[0].deactivateConditionsInfo.OfType<SkillModificatorConditionTimeout>()
        .FirstOrDefault()?.time ?? 0;

    protected override bool TryToUseSkill()
    {
        var front = FindBestTarget(MeasureFront);
        return front != null && CountRecruits(front) >= minUnits && UseSkill(front.position);
    }

    /// <summary>
    /// The value of a building as the target for recruits: the closer to enemies, the better. Buildings that are about to fall are excluded.
    /// </summary>
    private float? MeasureFront(AI6MapState.PointState state)
        => state.point.owner == player && state.fullDefense >= 0 && Distances.GetMinDistanceToEnemyPoints(state.point, player) is > 0 and var distance
            ? -distance : null;

    private float CountRecruits(PointInfo front)
    {
        var perSecond = 0f;
        foreach (var point in battle.gameplay.points)
            if (point != front && point.owner == player && point.houseModule.CanIncreaseCount())
                perSecond += BuildingValues.GetPointProductionSpeed(point);
        return perSecond * duration;
    }
}

/// <summary>Summons an army at the strongest building that it can capture, preferably of an enemy.</summary>
public sealed class AISkillSkeletonArmy(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The share of the army that must be enough to win, since the garrison grows until the army arrives.</summary>
    private const float Safety = 0.8f;

    private readonly int armyCount = (FindEffect<PointsSkeletonArmy>(skill)?.armyCount ?? 0) + (FindEffect<PointsGhostArmy>(skill)?.unitsCount ?? 0)
        + (FindEffect<PointsSabotage>(skill)?.unitsCount ?? 0);

    protected override bool TryToUseSkill()
        => (FindStrongest(IsEnemy) ?? FindStrongest(owner => owner.info.isNeutral)) is { } target && UseSkill(target.position);

    private PointInfo? FindStrongest(Predicate<Player> isRight)
    {
        var strength = armyCount * player.strength.wholeAttack * Safety;
        return FindBest(state => isRight(state.point.owner) && state.fullDefense >= 0 && state.fullDefense < strength ? state.fullDefense : null);
    }
}

/// <summary>Steals the latest skill that another player has cast, if computer players can use it.</summary>
public sealed class AISkillStealSkill(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly int maxSlotIndex = FindEffect<PlayersStealSkill>(skill)?.maxSlotIndex ?? -1;

    protected override bool TryToUseSkill()
        => battle.skills.theft.FindStolenSkill(player, skill.values.slotIndex, maxSlotIndex) is { } booty
            && AISkillRules.IsKnown(booty.skillData.botSkill) && player.buildings.FindMain() is { } home && UseSkill(home.position);
}

/// <summary>Sacrifices the player's largest garrison that isn't under attack, to gain morale.</summary>
public sealed class AISkillVictim(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The highest morale level at which the player makes the sacrifice.</summary>
    private const int HighestLevel = 2;

    protected override bool TryToUseSkill()
        => player.values.morale.currentMoraleIndex <= HighestLevel && CompareMorale() <= 0
            && FindBestTarget(state => AISkillOnBuilding.LargestSafeGarrison(this, state), minUnits) is { } victim
            && UseSkill(victim.position);

    /// <summary>The total morale of the player's team minus that of all other players.</summary>
    private float CompareMorale()
    {
        var difference = 0f;
        foreach (var other in battle.players.players)
            if (!other.values.dead) difference += IsFriend(other) ? other.morale.moralePoints : -other.morale.moralePoints;
        return difference;
    }
}

/// <summary>Holds back reinforcements for the enemy building that the player attacks with the most units.</summary>
public sealed class AISkillWarChains(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly int[] units = new int[ai.battle.gameplay.points.Count];

    protected override bool TryToUseSkill()
        => FindMost(group => IsAttack(group) ? group.toPoint : null, group => group.values.count) is { } target
            && FindMost(group => IsHelpFor(target, group) ? group.fromPoint : null, group => group.values.needCount) is { } source
            && UseSkill(source.position);

    private bool IsAttack(UnitGroup group) => group.owner == player && !group.isFake && IsEnemy(group.toPoint.owner);

    /// <summary>Whether the group reinforces the building and some of its units haven't set out yet.</summary>
    private bool IsHelpFor(PointInfo target, UnitGroup group)
        => group.toPoint == target && !group.closed && battle.players.InAlliance(group.owner, target.owner);

    /// <summary>The building to which <paramref name="choose"/> assigns the most units; null if there is none.</summary>
    /// <param name="choose">Returns the building to which the units of a group are assigned; null to leave them out.</param>
    private PointInfo? FindMost(Func<UnitGroup, PointInfo?> choose, Func<UnitGroup, int> count)
    {
        Array.Clear(units);
        foreach (var group in battle.units.groups)
            if (Sees(group) && choose(group) is { } point) units[point.index] += count(group);
        PointInfo? most = null;
        foreach (var group in battle.units.groups)
            if (Sees(group) && choose(group) is { } point && (most == null || units[point.index] > units[most.index])) most = point;
        return most;
    }
}
