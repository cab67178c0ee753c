namespace VL2.Database.CustomRules;

/// <summary>The player can gather more energy.</summary>
public sealed class PlayerEnergyMax : CustomRule
{
    public float add;

    public override float GetMaxEnergy(float value) => value + add;
}
