using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes the speed of units for the rest of their way. The change can have two stages, of which the first lasts some seconds.</summary>
public sealed class UnitsSpeedCoefficient : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableUnitsSpeed, IModifiableUnitsSpeedSecondStage
{
    public FloatValue value = new();

    /// <summary>Replaces the value above when the first stage is over.</summary>
    public FloatValue stage2SpeedMod = new();

    /// <summary>The duration of the first stage in seconds; 0 or less if there is no second stage.</summary>
    public float stage1Duration = -1;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => value.value; set => this.value.value = value; }
    float IModifiableUnitsSpeedSecondStage.effectFirstStageDuration { get => stage1Duration; set => stage1Duration = value; }
    float IModifiableUnitsSpeedSecondStage.unitsEffectSpeedSecondStage { get => stage2SpeedMod.value; set => stage2SpeedMod.value = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Starts the second stage when the first one is over, even if the skill has ended by then.</summary>
    public void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        if ((mark.timer -= deltaTime) > 0) return;
        var random = unit.battle.random;
        ref var values = ref unit.values;
        var speed = stage2SpeedMod.Eval(value.EvalReverse(values.speedCoefficient, random), random);
        if (speed < values.speedCoefficient) values.halos.Remove(auraType);
        values.speedCoefficient = speed;
        unit.marks.Remove(this);
    }

    public sealed class Modificator(UnitsSpeedCoefficient info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            ref var speed = ref unit.values.speedCoefficient;
            speed = info.value.Eval(speed, battle.random);
            ApplySkillCounter(unit);
            if (info.stage1Duration > 0) unit.marks.Add(this).timer = info.stage1Duration;
        }
    }
}

/// <summary>Units are faster as long as they are in the area.</summary>
public sealed class UnitsSpeedInAreaCoefficient : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeedInArea
{
    /// <summary>The factor for the speed. Several such effects multiply.</summary>
    public float speedCoefficient = 1;

    float IModifiableUnitsSpeedInArea.unitsEffectSpeed { get => speedCoefficient; set => speedCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsSpeedInAreaCoefficient info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime) => unit.values.areaSpeedCoefficient *= info.speedCoefficient;
    }
}
