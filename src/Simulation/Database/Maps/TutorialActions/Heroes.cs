using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.Map.TutorialActions;

// Steps that affect a player's skills, energy, morale or orders.

/// <summary>Casts a skill of a player, free of charge.</summary>
public sealed class ApplySkill : ActingStep
{
    public SkillSlotType skillSlot = SkillSlotType.Slot1;
    public PlayerType player;
    public Vector2 position;

    /// <summary>The building on which the skill is cast; -1 to cast it at <see cref="position"/>.</summary>
    [PointIndex] public int pointId = -1;

    protected override void Act(RunningStep step)
    {
        if (step.battle.skills.FindItemBySlotIndex(step.battle.FindPlayer(player), skillSlot.GetIndex()) is not { } skill) return;
        var place = step.Find(pointId)?.position ?? position;
        for (var i = 0; i < skill.skillData.items.Length; i++)
            if (skill.skillData.items[i].isSpendsEnergy)
                skill.ActivateElement(i, place, isActivatedByPlayer: false, force: true, checkCooldown: true);
    }
}

/// <summary>Casts one of the map's own skills in the name of a player.</summary>
public sealed class ApplySkillEnvironment : ActingStep
{
    public SkillType skillType;
    public PlayerType player;
    public Vector2 position;

    /// <inheritdoc cref="ApplySkill.pointId"/>
    [PointIndex] public int pointId = -1;

    protected override void Act(RunningStep step)
    {
        if (step.battle.environment.autoSkills.FindSkill(skillType) is { } skill)
            step.battle.skills.StartSkillForPlayer(step.battle.FindPlayer(player), step.Find(pointId)?.position ?? position, skill);
    }
}

public sealed class SetEnergy : ActingStep
{
    public float energy = 500;

    protected override void Act(RunningStep step) => step.lessons.pupil.energy.Set(energy);
}

/// <summary>The player gets more energy than usual until the lesson is over.</summary>
public sealed class AddEnergy : ActingStep
{
    public float energyPointsPerSecond;

    protected override void Act(RunningStep step) => step.lessons.values.energyPerSecond = energyPointsPerSecond;
}

/// <summary>Limits the player's energy until the lesson is over.</summary>
public sealed class RestrictMaxEnergy : ActingStep
{
    /// <summary>0 for the hero's own maximum.</summary>
    public float maxEnergy;

    protected override void Act(RunningStep step) => step.lessons.values.maxEnergy = maxEnergy;
}

/// <summary>Gives the player unlimited energy and very short cooldowns, at most until the lesson is over.</summary>
public sealed class SetSkillForever : ActingStep
{
    public bool forever = true;

    protected override void Act(RunningStep step) => step.lessons.pupil.energy.SetEndless(forever);
}

public sealed class SetSkillCooldown : ActingStep
{
    public SkillSlotType skillSlot = SkillSlotType.Slot1;
    public PlayerType player;
    public float cooldown;

    protected override void Act(RunningStep step)
    {
        if (step.battle.skills.FindItemBySlotIndex(step.battle.FindPlayer(player), skillSlot.GetIndex()) is { } skill)
            skill.values.cooldown = cooldown;
    }
}

public sealed class SetMorale : ActingStep
{
    public float stars = 5;
    public PlayerType player;

    protected override void Act(RunningStep step) => step.battle.FindPlayer(player).morale.SetMoraleLevel(stars, GenericMoraleChangeSource.Generic);
}

/// <summary>Raises the morale of a player's army.</summary>
public sealed class AddMorale : ActingStep
{
    public float moralePoints;
    public PlayerType player;

    protected override void Act(RunningStep step)
        => step.battle.FindPlayer(player).morale.AddMoralePoints(moralePoints, GenericMoraleChangeSource.Generic, resetCooldown: true);
}

/// <summary>Sets how much of a garrison the player's next orders send.</summary>
public sealed class SetMovePercent : ActingStep
{
    /// <summary>25, 50, 75 or 100.</summary>
    public int percent = 100;

    protected override void Act(RunningStep step) => step.lessons.values.givenShare = percent;
}
