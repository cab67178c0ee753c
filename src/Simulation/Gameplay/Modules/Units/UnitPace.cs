using KX;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The speed of a unit, and its future positions, which towers need to aim.</summary>
public readonly struct UnitPace(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    private Battle battle => unit.battle;

    /// <summary>The remaining distance, measured along the first lane.</summary>
    public float distanceToPoint => unit.group.route.spline.length - values.currentDistance;

    /// <summary>The seconds until the unit arrives, at its present speed.</summary>
    public float timeToPoint => distanceToPoint / GetSpeed();

    /// <summary>The speed in map units per second; 0 while the unit is frozen, shooting, or controlled by a skill.</summary>
    public float GetSpeed()
    {
        ref var values = ref this.values;
        return values.freezeTimer > 0 || values.hold.skill != 0 || values.attackValues.shootDelayTimer > 0 || values.attackValues.moveDelayTimer > 0
            ? 0 : GetWalkingSpeed();
    }

    /// <summary>The position after this many seconds. Returns false if the unit will have arrived by then.</summary>
    public bool GetPositionInTime(float time, out Vector2 position, out ZoneType zone)
    {
        ref var values = ref this.values;
        (position, zone) = (values.position, values.zone);
        if (values.freezeTimer > 0) time -= values.freezeTimer;
        if (time <= 0 || values.hold.skill != 0) return true;
        var (route, direction) = (unit.group.route, unit.group.direction);
        var distance = values.currentDistance + time * GetWalkingSpeed();
        var progress = route.spline.GetProgress(distance, direction);
        if (!(progress > 0 && progress < 1)) return false;
        var lane = route.spline.subSplines[values.splineIndex];
        position = lane.GetPosition(lane.length * progress, out _);
        lane.GetZoneAttributes(progress, out zone, out _);
        position.y += unit.GetHeight(distance);
        return true;
    }

    /// <summary>The speed factor of a unit from skills, cold and the bonuses that its player has bought.</summary>
    internal static float GetSpeedFactor(in Unit.Values unit, in Player.Values owner, BattleParametersInfo.Weather weather)
    {
        var factor = unit.speedCoefficient * owner.manualMorale.speed * unit.areaSpeedCoefficient * owner.passiveSkills.unitSpeed;
        if (unit.attackData.canAttack) factor *= unit.attackData.speedFactorOnAttackState;
        return unit.blizzardHealth >= 1 ? factor
            : Arithmetic.Lerp(factor * weather.blizzardUnitSpeedFactor, factor, Arithmetic.Clamp01(unit.blizzardHealth));
    }

    /// <summary>Applies the slowdowns of the unit and its group to a speed.</summary>
    internal static float SlowDown(float speed, in Unit.Values unit, in UnitGroup.Values group, BattleParametersInfo.Units parameters)
    {
        if (unit.lastOnFireTimer > 0) speed *= parameters.slowdownFactorOnCrawl;
        return speed / unit.skillSlowdownCoefficient / unit.zoneSlowdownCoefficient
            * unit.blindSpotSpeedCoefficient * group.groupSpeedCoefficient;
    }

    private float GetWalkingSpeed()
    {
        ref var values = ref this.values;
        var (group, owner) = (unit.group, unit.owner);
        var speed = owner.customRules.army.GetUnitsSpeed(GetSpeedFactor(values, owner.values, battle.parameters.weather), group);
        return SlowDown(speed, values, group.values, battle.parameters.units) * owner.strength.GetUnitsSpeed(values.isDisarmed);
    }
}
