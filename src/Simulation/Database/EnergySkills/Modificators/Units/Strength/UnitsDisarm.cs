using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units lose their weapons, and all that other skills have done to them. Those who fly are out of reach.</summary>
public sealed class UnitsDisarm : SkillUnitsModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How hard the units still hit.</summary>
    public float attackCoefficient = 0.5f;

    float IModifiableEffectForce.effectForce { get => attackCoefficient; set => attackCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsDisarm info) : UnitsModificatorBase(info)
    {
        protected override bool CanApply(Unit unit) => !unit.group.route.isFlying;

        protected override void Apply(Unit unit)
        {
            unit.Disarm(info.attackCoefficient);
            unit.values.halos.Add(info.auraType); // the others are gone
        }
    }
}
