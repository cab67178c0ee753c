using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes the attack of units for the rest of their way.</summary>
public sealed class UnitsAttackCoefficient : SkillUnitsModificatorInfoBase, IModifiableEffectForce
{
    public FloatValue value = new();

    /// <summary>Whether computer players ignore that the effect has helped or harmed the units.</summary>
    public bool ignoreAffectedCounter;

    float IModifiableEffectForce.effectForce { get => value.value; set => this.value.value = value; }
    float IModifiableEffectForce.effectForceFromValue { get => value.fromValue; set => this.value.fromValue = value; }
    float IModifiableEffectForce.effectForceToValue { get => value.toValue; set => this.value.toValue = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsAttackCoefficient info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            ref var attack = ref unit.values.attackCoefficient;
            attack = info.value.Eval(attack, battle.random);
            if (!info.ignoreAffectedCounter) ApplySkillCounter(unit);
        }
    }
}
