using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player knows passive skills without having learned them.</summary>
public sealed class PlayerPassive : CustomRule
{
    /// <summary>What becomes of the factors that the player has by now.</summary>
    public SkillDataModificatorBase.Operation operation = SkillDataModificatorBase.Operation.Set;

    /// <summary>A level for each <see cref="PassiveSkill"/>, in their order.</summary>
    public int[] values = [];

    public override void OnPlayerCreated(Player player) => player.passiveFactors.Apply(values, operation);
}
