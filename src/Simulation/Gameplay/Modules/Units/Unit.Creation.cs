namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>Prepares a new unit at the start of its way. The order of what is drawn by chance is part of the rules.</summary>
    internal void Init(UnitGroup group, int uniqueId, int lane)
    {
        var random = battle.random;
        var parameters = battle.parameters.units;
        var resistance = battle.parameters.weather.blizzardUnitKillFactor;
        var (place, weapon) = (group.fromPoint.position, group.fromPoint.garrison.values.weapon);
        values = new()
        {
            uniqueId = uniqueId,
            group = group.slot,
            splineIndex = (byte)lane,
            currentDistance = group.values.initPosition,
            position = place,
            prevPosition = place,
            attackCoefficient = 1,
            speedCoefficient = 1,
            scaleFactor = 1,
            areaSpeedCoefficient = 1,
            skillSlowdownCoefficient = 1,
            blindSpotSpeedCoefficient = 1,
            zoneSlowdownCoefficient = 1,
            health = 1,
            blizzardHealth = 1,
            animation = new() { weapon = weapon, newWeapon = weapon },
            spawnTick = (int)battle.tick,
            killBombRange = random.GetFloat(parameters.killBombRange.x, parameters.killBombRange.y),
            killBulletRange = random.GetFloat(parameters.killBulletRange.x, parameters.killBulletRange.y),
            spawnTickOffsetRandom = -random.GetInt(0, group.owner.race.unit.moveFramesCount),
            spawnOffsetRandom = random.GetFloat(-1, 1) * parameters.positionRandomOffset,
            blizzardEffectResistanceFactor = random.GetFloat(resistance.x, resistance.y),
        };
    }

    /// <summary>Puts the unit at a place of its way, as if it had come there.</summary>
    internal void StandAt(float distance)
    {
        ref var values = ref this.values;
        values.currentDistance = float.Max(distance, 0);
        values.position = values.prevPosition = group.route.spline.GetPosition(values.splineIndex, values.currentDistance, group.direction);
    }
}
