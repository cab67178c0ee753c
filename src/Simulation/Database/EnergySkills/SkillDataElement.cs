using VL2.Database.Camera;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>One part of a skill: its targets, its effects, and when it ends.</summary>
public sealed class SkillDataElement
{
    /// <summary>Whether the player pays for this part of the skill, with energy and cooldown.</summary>
    public bool isSpendsEnergy;

    /// <summary>The energy that a special skill costs; below 0 it costs none.</summary>
    public int customEnergySpending = -1;

    /// <summary>How a player casts the skill: by pointing at a place, or just by selecting the skill.</summary>
    public SkillModifyConditionInfoBase? activateCondition;

    /// <summary>Whether any of the conditions below ends this part, or only all of them together.</summary>
    public ConditionType deactivateIf;
    public SkillModifyConditionInfoBase[] deactivateConditionsInfo = [];
    public SkillFilterBase? filter;

    /// <summary>The effects, in the order in which they start.</summary>
    public SkillModificatorInfoBase[] modificators = [];
    public VisualEffectsInfo[] visualEffects = [];

    /// <summary>How the camera shakes whenever an effect of this part is applied.</summary>
    public CameraShakeInfo? cameraShakePattern;

    /// <summary>The time of the first <see cref="SkillModificatorConditionTimeout"/> in seconds; 0 if there is none.</summary>
    public float timeout => deactivateConditionsInfo.OfType<SkillModificatorConditionTimeout>().FirstOrDefault()?.time ?? 0;

    public enum ConditionType
    {
        Any,
        All,
    }
}
