namespace VL2.Database.CustomRules;

/// <summary>The player can gather more energy.</summary>
public sealed class PlayerEnergyMax : CustomRule
{
    public float add;

    /// <summary>So much longer becomes the scale on which energy is shown. It has 10 parts for those without such rules.</summary>
    public int addVisual;

    public override (float energy, int shown) AdditionalMaxSkillEnergy() => (add, addVisual);
}
