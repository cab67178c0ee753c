using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Some units change to the caster's side for good. Some of the others may die.</summary>
public sealed class UnitsBetrayalGarden2
    : SkillUnitsModificatorInfoBase, IModifiableUnitsCount, IModifiableUnitsSpeed, IModifiableEffectForce, IModifiableEffectProportion
{
    /// <summary>The most units that change sides.</summary>
    public int unitsMaxCount;

    // How the speed and the strength of these units change.
    public FloatValue speedCoefficient = new();
    public FloatValue attackCoefficient = new();

    /// <summary>The chance that a unit dies if it doesn't change sides, from 0 to 1.</summary>
    public float chanceToKill;

    float IModifiableUnitsCount.effectUnitsCount { get => unitsMaxCount; set => unitsMaxCount = (int)value; }
    float IModifiableUnitsSpeed.unitsEffectSpeed { get => speedCoefficient.value; set => speedCoefficient.value = value; }
    float IModifiableEffectForce.effectForce { get => attackCoefficient.value; set => attackCoefficient.value = value; }
    float IModifiableEffectProportion.effectProportion { get => chanceToKill; set => chanceToKill = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsBetrayalGarden2 info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            if (Memory<State>().taken < info.unitsMaxCount) Take(unit);
            else if (battle.random.GetBool(info.chanceToKill)) unit.KillBySkill(owner, info, unit.position);
        }

        private void Take(Unit unit)
        {
            Memory<State>().taken++;
            unit.SetOwner(owner);
            ref var values = ref unit.values;
            values.speedCoefficient = info.speedCoefficient.Eval(values.speedCoefficient, battle.random);
            values.attackCoefficient = info.attackCoefficient.Eval(values.attackCoefficient, battle.random);
        }

        private struct State
        {
            public int taken;
        }
    }
}
