using KX.Engine;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units rise from the ground, float for a while and fall. Some of them die.</summary>
public sealed class UnitsGravity : SkillUnitsModificatorInfoBase, IUnitController, IModifiableEffectChance, IModifiableEffectDurationRange
{
    public UnitAnimation takeoffAnimation = new() { height = new(new(0, 0), new(1, 1)) };

    /// <summary>
    /// The movement in the air. The time in its curves is the number of seconds until the fall. In the other two animations, time runs from 0 to 1.
    /// </summary>
    public UnitAnimation flyAnimation = new() { height = new(new Curve.Key(0, 1)) };
    public UnitAnimation dropAnimation = new() { height = new(new(0, 1), new(1, 0)) };
    public float heightMultiplier = 100;
    public float angleMultiplier = 1;

    // In seconds. Each unit floats for a random time between the two limits, plus the duration of the takeoff.
    [Positive] public float takeoffDuration = 0.3f;
    public float minFlyDuration = 2;
    public float maxFlyDuration = 4;
    [Positive] public float dropDuration = 1;

    /// <summary>From 0 to 1.</summary>
    public float killProbability = 0.5f;

    float IModifiableEffectChance.effectChance { get => killProbability; set => killProbability = value; }
    float IModifiableEffectDurationRange.effectDurationFromValue { get => minFlyDuration; set => minFlyDuration = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => maxFlyDuration; set => maxFlyDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public float HandleUnit(Unit unit, float speed, float deltaTime)
    {
        ref var hold = ref unit.values.hold;
        hold.timer -= deltaTime;
        if (hold.timer > 0) return 0;
        switch ((GravityStage)hold.stage++)
        {
            case GravityStage.Takeoff: hold.timer = takeoffDuration + unit.owner.battle.random.GetFloat(minFlyDuration, maxFlyDuration); break;
            case GravityStage.Fly: hold.timer = dropDuration; break;
            default: Land(unit); break;
        }
        return 0;
    }

    public float GetHeight(in Unit.Values unit)
    {
        var animation = FindMoment(unit.hold, out var time);
        return heightMultiplier * (animation.height?.Evaluate(time) ?? 0);
    }

    /// <summary>The tilt of a unit. While the unit falls, the curve is read backwards, from 1 to 0.</summary>
    public float GetAngle(in Unit.Values unit)
    {
        var animation = FindMoment(unit.hold, out var time);
        return angleMultiplier * (animation.angle?.Evaluate(animation == dropAnimation ? 1 - time : time) ?? 0);
    }

    private UnitAnimation FindMoment(in MovementOverride.Values hold, out float time)
    {
        time = (GravityStage)hold.stage switch
        {
            GravityStage.Takeoff => 1 - hold.timer / takeoffDuration,
            GravityStage.Fly => hold.timer,
            _ => 1 - hold.timer / dropDuration,
        };
        return (GravityStage)hold.stage switch { GravityStage.Takeoff => takeoffAnimation, GravityStage.Fly => flyAnimation, _ => dropAnimation };
    }

    /// <summary>Puts a unit down. If the unit dies now, its body isn't thrown to the side.</summary>
    private void Land(Unit unit)
    {
        ref var values = ref unit.values;
        var isDoomed = values.hold.isDoomed;
        values.hold = default;
        values.halos.Remove(auraType);
        if (isDoomed) unit.Kill(PlayerStatistic.Key.UnitsDeadBySkills, values.position);
    }

    public sealed class Modificator(UnitsGravity info) : UnitsModificatorBase(info)
    {
        protected override bool CanApply(Unit unit) => unit.values.freezeTimer <= 0;

        protected override void Apply(Unit unit)
        {
            var isDoomed = battle.random.GetBool(info.killProbability);
            if (isDoomed) SkillKills.Count(owner, info, unit.owner, 1);
            unit.hold.Seize(info, info.takeoffDuration, isDoomed);
        }
    }

    public sealed class UnitAnimation
    {
        public Curve? height;

        /// <summary>In radians.</summary>
        public Curve? angle;
    }

    private enum GravityStage : byte
    {
        Takeoff,
        Fly,
        Drop,
    }
}
