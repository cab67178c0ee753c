namespace VL2.Database.EnergySkills;

/// <summary>How hard an effect hits, whatever that means for it.</summary>
public interface IModifiableEffectForce
{
    float effectForce { get; set; }

    // Only effects that draw it have them.
    float effectForceFromValue { get => 0; set { } }
    float effectForceToValue { get => 0; set { } }
}

public sealed class SkillEffectForce : SkillDataModificatorRange<IModifiableEffectForce>
{
    protected override void Change(IModifiableEffectForce part)
    {
        part.effectForce = ChangeNumber(part.effectForce);
        (part.effectForceFromValue, part.effectForceToValue) = ChangeRange(part.effectForceFromValue, part.effectForceToValue);
    }
}
