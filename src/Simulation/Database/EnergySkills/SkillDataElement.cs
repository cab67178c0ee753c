using VL2.Database.Camera;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>One part of a skill: whom it is for, what it does to them, and when that ends.</summary>
public sealed class SkillDataElement
{
    /// <summary>The player pays for this part of the skill: energy and cooldown go with it.</summary>
    public bool isSpendsEnergy;

    /// <summary>What a special skill costs.</summary>
    public int customEnergySpending = -1;

    /// <summary>How a person chooses the place; the skill is cast as soon as they have.</summary>
    public SkillModifyConditionInfoBase? activateCondition;

    /// <summary>Whether one of the conditions below ends this part, or all of them together.</summary>
    public ConditionType deactivateIf;
    public SkillModifyConditionInfoBase[] deactivateConditionsInfo = [];
    public SkillFilterBase? filter;

    /// <summary>The effects, in the order in which they take hold.</summary>
    public SkillModificatorInfoBase[] modificators = [];
    public VisualEffectsInfo[] visualEffects = [];

    /// <summary>How the view shakes whenever an effect of this part takes hold.</summary>
    public CameraShakeInfo? cameraShakePattern;

    /// <summary>Seconds until time ends this part; 0 when it never does.</summary>
    public float timeout => deactivateConditionsInfo.OfType<SkillModificatorConditionTimeout>().FirstOrDefault()?.time ?? 0;

    public enum ConditionType
    {
        Any,
        All,
    }
}
