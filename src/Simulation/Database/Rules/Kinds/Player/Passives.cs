using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// Changes to the player's passive skills.

/// <summary>Changes the factor of one passive skill, even if the player hasn't learned it.</summary>
public sealed class Passive : CustomRule
{
    public PassiveSkill enumValue;
    public SkillDataModificatorBase.Operation operation;
    public float factorValue;

    public override float GetPassiveSkillFactorValue(float value, PassiveSkill skill)
        => skill == enumValue ? SkillDataModificatorBase.Operate(value, factorValue, operation) : value;
}

/// <summary>
/// Recalculates the player's passive skills in every tick, so that rules of the type <see cref="Passive"/> can start and end during the match.
/// </summary>
public sealed class PassiveRecalculate : CustomRule
{
    public override void AdvanceTick(Player player, float deltaTime)
    {
        player.passiveFactors.Recalculate();
        player.army.RecalculateUnitsMaxCount();
    }
}

/// <summary>Gives the player passive skills, either instead of the learned ones or in addition to them.</summary>
public sealed class PlayerPassive : CustomRule
{
    /// <summary>How the factors of these skills change the player's current factors.</summary>
    public SkillDataModificatorBase.Operation operation = SkillDataModificatorBase.Operation.Set;

    /// <summary>The level of each passive skill, in the order of <see cref="PassiveSkill"/>.</summary>
    public int[] values = [];

    public override void OnPlayerCreated(Player player) => player.passiveFactors.Apply(values, operation);
}
