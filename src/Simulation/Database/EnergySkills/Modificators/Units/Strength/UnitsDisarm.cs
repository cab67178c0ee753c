using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units lose their weapons and most effects of other skills. Flying units aren't affected.</summary>
public sealed class UnitsDisarm : SkillUnitsModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>The factor for the attack of the units.</summary>
    public float attackCoefficient = 0.5f;

    float IModifiableEffectForce.effectForce { get => attackCoefficient; set => attackCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsDisarm info) : UnitsModificatorBase(info)
    {
        protected override bool CanApply(Unit unit) => !unit.group.route.isFlying;

        protected override void Apply(Unit unit)
        {
            unit.Disarm(info.attackCoefficient);
            unit.values.halos.Add(info.auraType); // the line above has removed all glows
        }
    }
}
