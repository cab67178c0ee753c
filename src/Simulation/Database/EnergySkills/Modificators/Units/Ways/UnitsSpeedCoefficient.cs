using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units are faster for the rest of their way, or for a first stage after which they feel it in another way.</summary>
public sealed class UnitsSpeedCoefficient : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeed, IModifiableUnitsSpeedSecondStage
{
    public FloatValue value = new();

    /// <summary>Takes the place of the value above when the first stage is over.</summary>
    public FloatValue stage2SpeedMod = new();

    /// <summary>The seconds of the first stage; up to 0 there is no second one. The skill has to last longer.</summary>
    public float stage1Duration = -1;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => value.value; set => this.value.value = value; }
    float IModifiableUnitsSpeedSecondStage.effectFirstStageDuration { get => stage1Duration; set => stage1Duration = value; }
    float IModifiableUnitsSpeedSecondStage.unitsEffectSpeedSecondStage { get => stage2SpeedMod.value; set => stage2SpeedMod.value = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsSpeedCoefficient info) : UnitsModificatorBase(info)
    {
        protected override void OnUsed() => Memory<State>().timer = info.stage1Duration;

        protected override void Apply(Unit unit)
        {
            ref var speed = ref unit.values.speedCoefficient;
            speed = info.value.Eval(speed, battle.random);
            ApplySkillCounter(unit);
            if (info.stage1Duration > 0) battle.skills.units.Remember(this, unit.id);
        }

        protected override void OnTick(float deltaTime)
        {
            ref var timer = ref Memory<State>().timer;
            if (timer > 0 && (timer -= deltaTime) <= 0) BeginSecondStage();
        }

        private void BeginSecondStage()
        {
            foreach (var unit in battle.skills.units.GetUnitsOf(this))
            {
                ref var values = ref unit.values;
                values.speedCoefficient = info.stage2SpeedMod.Eval(info.value.EvalReverse(values.speedCoefficient, battle.random), battle.random);
                values.halos.Remove(info.auraType);
            }
        }

        private struct State
        {
            /// <summary>Seconds left of the first stage.</summary>
            public float timer;
        }
    }
}

/// <summary>Units are faster as long as they are in the area.</summary>
public sealed class UnitsSpeedInAreaCoefficient : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeedInArea
{
    /// <summary>How many times as fast units are. Several such effects multiply.</summary>
    public float speedCoefficient = 1;

    float IModifiableUnitsSpeedInArea.unitsEffectSpeed { get => speedCoefficient; set => speedCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsSpeedInAreaCoefficient info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime) => unit.values.areaSpeedCoefficient *= info.speedCoefficient;
    }
}
