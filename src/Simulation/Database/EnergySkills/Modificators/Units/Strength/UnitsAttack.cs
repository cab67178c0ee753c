using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units shoot at enemies on their way.</summary>
public sealed class UnitsAttack : SkillUnitsModificatorInfoBase, IModifiableEffectDurationSingle, IModifiableEffectRange, IModifiableUnitsCount
{
    /// <summary>In seconds.</summary>
    public float duration = 5;

    /// <summary>Whether the units march on between their shots. Otherwise they stand still as long as they are armed.</summary>
    public bool attackOnMove = true;

    /// <summary>Whether the units shoot in all directions, not only ahead.</summary>
    public bool attack360;

    /// <summary>The range of the units' shots; 0 for the usual one.</summary>
    public float fireRange;

    /// <summary>The most units that shoot; 0 for all.</summary>
    public int maxCount;

    float IModifiableEffectDurationSingle.effectDuration { get => duration; set => duration = value; }
    float IModifiableEffectRange.effectRange { get => fireRange; set => fireRange = value; }
    float IModifiableUnitsCount.effectUnitsCount { get => maxCount; set => maxCount = (int)value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsAttack info) : UnitsModificatorBase(info)
    {
        protected override int maxCount => info.maxCount > 0 ? info.maxCount : base.maxCount;

        protected override void Apply(Unit unit)
        {
            unit.values.attackValues.range = info.fireRange;
            unit.values.attackData = new()
            {
                canAttack = true,
                canAttackTimer = info.duration,
                attack360 = info.attack360,
                speedFactorOnAttackState = info.attackOnMove ? 1 : 0,
            };
        }
    }
}
