using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// Passive skills, which the player learns for all matches.

/// <summary>Changes one of the factors that <see cref="PassiveSkill"/> lists, whatever the player has learned.</summary>
public sealed class Passive : CustomRule
{
    public PassiveSkill enumValue;
    public SkillDataModificatorBase.Operation operation;
    public float factorValue;

    public override float GetPassiveSkillFactorValue(float value, PassiveSkill skill)
        => skill == enumValue ? SkillDataModificatorBase.Operate(value, factorValue, operation) : value;
}

/// <summary>
/// Lets rules of the type <see cref="Passive"/> start and end during the match. Without it, they apply for the whole match as they do at its start.
/// </summary>
public sealed class PassiveRecalculate : CustomRule
{
    public override void AdvanceTick(Player player, float deltaTime)
    {
        player.passiveFactors.Recalculate();
        player.army.RecalculateUnitsMaxCount();
    }
}

/// <summary>Gives the player passive skills that they haven't learned.</summary>
public sealed class PlayerPassive : CustomRule
{
    /// <summary>How the player's current factors are changed.</summary>
    public SkillDataModificatorBase.Operation operation = SkillDataModificatorBase.Operation.Set;

    /// <summary>A level for each <see cref="PassiveSkill"/>, in their order.</summary>
    public int[] values = [];

    public override void OnPlayerCreated(Player player) => player.passiveFactors.Apply(values, operation);
}
