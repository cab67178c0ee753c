using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Enemies can't see the units, and towers don't shoot at them.</summary>
public sealed class UnitsInvisibility : SkillUnitsModificatorInfoBase, IModifiableEffectDurationSingle
{
    /// <summary>In seconds.</summary>
    public float invisibilityDuration = 100000;

    /// <summary>How many seconds before the end of their invisibility the units begin to fade in.</summary>
    public float fadeinDuration = 1;

    float IModifiableEffectDurationSingle.effectDuration { get => invisibilityDuration; set => invisibilityDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsInvisibility info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit) => unit.visibility.Hide(info.invisibilityDuration, info.fadeinDuration);
    }
}
