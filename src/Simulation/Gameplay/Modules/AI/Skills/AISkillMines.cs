using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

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
            if (group.toPoint.owner == player && !IsFriend(group.owner) && Sees(group)
                && group.progress.minTimeToTarget is var time && time > lead && float.IsFinite(time)
                && group.countWithoutDead >= (largest?.countWithoutDead ?? leastUnits)) largest = group;
        if (largest == null) return false;
        var (way, progress) = (largest.route.spline, largest.progress);
        var passed = way.length - progress.minDistanceToTarget * (1 - lead / progress.minTimeToTarget);
        return UseSkill(way.GetPosition(0, passed, largest.direction));
    }
}
