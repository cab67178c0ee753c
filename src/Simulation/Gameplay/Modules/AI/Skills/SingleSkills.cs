using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

// Rules for skills of which there is more to know than whom they should hit.

/// <summary>Shares the morale of all when others have much more of it.</summary>
public sealed class AISkillAverageMorale(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many stars below the average the player's morale must be.</summary>
    private const float LeastGain = 2;

    protected override bool TryToUseSkill()
    {
        var average = battle.players.alivePlayers.Average(other => other.morale.GetMoraleStarsCount());
        return player.morale.GetMoraleStarsCount() + LeastGain <= average && FindBestTarget(_ => 0) is { } anywhere && UseSkill(anywhere.position);
    }
}

/// <summary>Lays traps where the largest army of attackers will pass in a moment.</summary>
public sealed class AISkillMines(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many seconds the traps are ready before anybody comes. With more of them the army could still turn elsewhere.</summary>
    private const float Reserve = 1.7f;

    /// <summary>Seconds from the cast until the army comes there: by then the traps have to be ready.</summary>
    private readonly float lead = Reserve + (FindEffect<PositionMines>(skill)?.additionalActivationDelay ?? 0);

    protected override bool TryToUseSkill()
    {
        UnitGroup? largest = null;
        foreach (var group in battle.units.groups)
            if (CanTrap(group) && group.countWithoutDead >= (largest?.countWithoutDead ?? leastUnits)) largest = group;
        if (largest == null) return false;
        var (way, progress) = (largest.route.spline, largest.progress);
        var passed = way.length - progress.minDistanceToTarget * (1 - lead / progress.minTimeToTarget);
        return UseSkill(way.GetPosition(0, passed, largest.direction));
    }

    /// <summary>Whether a group attacks the player, and traps would be ready before it arrives.</summary>
    private bool CanTrap(UnitGroup group)
    {
        if (group.toPoint.owner != player || IsFriend(group.owner) || !Sees(group)) return false;
        var time = group.progress.minTimeToTarget;
        return time > lead && float.IsFinite(time);
    }
}

/// <summary>Fills the building from which most have left, or fallen.</summary>
public sealed class AISkillRecoverUnits(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly float share = FindEffect<PointsRecoverUnits>(skill)?.recoverPercentTarget ?? 0;

    protected override bool TryToUseSkill() => FindBestTarget(CountMissing, leastUnits) is { } building && UseSkill(building.position);

    /// <summary>How many units a building lacks. One that is about to fall gets none, since whoever takes it would take them as well.</summary>
    private float? CountMissing(AI6MapState.PointState state)
        => state.point.owner == player && state.fullDefense >= 0 ? share * state.point.garrison.maxValue - state.point.garrison.value : null;
}

/// <summary>Lets all recruits come to life at the front, as long as enough of them are made elsewhere.</summary>
public sealed class AISkillRedirectProduction(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly float duration = skill.skillData.items[0].deactivateConditionsInfo.OfType<SkillModificatorConditionTimeout>()
        .FirstOrDefault()?.time ?? 0;

    protected override bool TryToUseSkill()
    {
        var front = FindBestTarget(MeasureFront);
        return front != null && CountRecruits(front) >= leastUnits && UseSkill(front.position);
    }

    /// <summary>How good a building is for recruits: the nearer enemies are, the better. One that is lost already needs none.</summary>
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

/// <summary>Lets an army rise where it takes the strongest building that it can, from an enemy if possible.</summary>
public sealed class AISkillSkeletonArmy(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The part of the army that has to be enough: until it arrives, the building grows.</summary>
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

/// <summary>Takes what others have just cast, if the player knows what to do with it.</summary>
public sealed class AISkillStealSkill(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly int maxSlotIndex = FindEffect<PlayersStealSkill>(skill)?.maxSlotIndex ?? -1;

    protected override bool TryToUseSkill()
        => battle.skills.theft.FindBooty(player, skill.values.slotIndex, maxSlotIndex) is { } booty && AISkillRules.IsKnown(booty.skillData.botSkill)
            && player.buildings.FindMain() is { } home && UseSkill(home.position);
}

/// <summary>Gives the largest garrison in peace for courage, while the others have more of that.</summary>
public sealed class AISkillVictim(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The highest level of morale with which the player makes a sacrifice.</summary>
    private const int HighestLevel = 2;

    protected override bool TryToUseSkill()
        => player.values.morale.currentMoraleIndex <= HighestLevel && CompareMorale() <= 0
            && FindBestTarget(state => AISkillBuilding.Reserves(this, state), leastUnits) is { } victim
            && UseSkill(victim.position);

    /// <summary>How much more morale the player's side has than all others.</summary>
    private float CompareMorale()
    {
        var difference = 0f;
        foreach (var other in battle.players.players)
            if (!other.values.dead) difference += IsFriend(other) ? other.morale.moralePoints : -other.morale.moralePoints;
        return difference;
    }
}

/// <summary>Holds those who are about to help the building that the player attacks most.</summary>
public sealed class AISkillWarChains(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly int[] units = new int[ai.battle.gameplay.points.Count];

    protected override bool TryToUseSkill()
        => FindMost(group => IsAttack(group) ? group.toPoint : null, group => group.values.count) is { } target
            && FindMost(group => IsHelpFor(target, group) ? group.fromPoint : null, group => group.values.needCount) is { } source
            && UseSkill(source.position);

    private bool IsAttack(UnitGroup group) => group.owner == player && !group.isFake && IsEnemy(group.toPoint.owner);

    /// <summary>Whether a group is about to help the building. Those who have left already can't be held any more.</summary>
    private bool IsHelpFor(PointInfo target, UnitGroup group)
        => group.toPoint == target && !group.closed && battle.players.InAlliance(group.owner, target.owner);

    /// <summary>The building with the most units; of several the first that a group names.</summary>
    /// <param name="choose">For which building the units of a group count, if for any.</param>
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
