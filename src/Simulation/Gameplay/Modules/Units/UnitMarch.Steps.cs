using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The steps by which <see cref="Move"/> simulates a living unit.</summary>
internal readonly ref partial struct UnitMarch
{
    /// <returns>False if the unit has died of cold, or outside the part of the map in which its player can act.</returns>
    private bool Survive(ref Unit.Values unit, int slot)
    {
        if (unit.invisibleTimer > 0) unit.invisibleTimer -= deltaTime;
        if (unit.blindSpotTicks > 0) unit.blindSpotTicks--;
        if (module.blizzardDamage > 0) unit.blizzardHealth -= module.blizzardDamage / unit.blizzardEffectResistanceFactor;
        var isFrozenToDeath = module.blizzardDamage > 0 && unit.blizzardHealth <= 0;
        var isLeftBehind = battleRoyal != null && !player.info.isNeutral && !battleRoyal.IsPointInsideScreen(player, unit.position);
        if (!isFrozenToDeath && !isLeftBehind) return true;
        var doomed = module.GetUnit(slot);
        if (!doomed.Kill(PlayerStatistic.Key.UnitsDeadBySkills, Vector2.zero, noSoul: true)) return true;
        if (isFrozenToDeath) module.battle.view.OnUnitKilled(doomed, DeathCause.Frozen); // the soul is visible, but doesn't reach a graveyard
        return false;
    }

    /// <summary>The zone at a position, and the factor by which it slows down the unit.</summary>
    private Ground FindGround(Vector2 position)
    {
        var slowdown = module.battle.map.zones.GetSlowdownCoefficient(position, season, out var zone);
        // Flying units aren't slowed down. The more it has rained, the more water slows down other units.
        if (route.isFlying) slowdown = 1;
        else if ((zone & ZoneType.Water) != 0)
            slowdown = Arithmetic.Lerp(slowdown, 1, Arithmetic.Clamp01(1 - environment.weather.GetPuddlesSlowdownFactor()));
        return new(zone, slowdown);
    }

    /// <summary>Calculates the speed factor of the unit. Also resets the effects of areas, which are applied again in each tick.</summary>
    private float TakeSpeed(ref Unit.Values unit, int slot)
    {
        var speed = group.stunDuration > 0 ? 0 : UnitPace.GetSpeedFactor(unit, owner, parameters.weather) * ownSpeed;
        unit.areaSpeedCoefficient = 1;
        unit.halos.AdvanceTick();
        if (unit.additionalSmithyLevel != 0 || unit.fixedAdditionalSmithyLevel != unit.actualAdditionalSmithyLevel)
            module.GetUnit(slot).weapon.UpdateAdditionalSmithyLevel();
        return speed;
    }

    /// <summary>Applies grass and snow to the unit. A unit in the air isn't affected, and is no longer hidden by grass.</summary>
    /// <returns>False if the unit has burned to death.</returns>
    private bool Wade(int slot, Ground ground, ref float speed)
    {
        if (!hasRoughGround) return true;
        var unit = module.GetUnit(slot);
        if (route.isFlying || unit.hold.isInAir)
        {
            unit.visibility.SetGrassAffect(false, deltaTime);
            return true;
        }
        var isInGrass = module.battle.grassModule.IsAffectedByGrass(unit, deltaTime, out var isBurning, out var speedFactor, out var height);
        speed *= speedFactor;
        module.battle.winterModule.OnMove(unit, deltaTime, ref speed, ground.zone);
        if (isBurning && unit.Kill(PlayerStatistic.Key.UnitsDeadBySkills, Vector2.zero, DeathCause.Burnt)) return false;
        unit.visibility.SetGrassAffect(isInGrass && height > 0, deltaTime);
        return true;
    }

    /// <param name="speed">The speed of the unit. It is set to 0 if the unit is frozen or stands still to shoot.</param>
    private Step Walk(ref Unit.Values unit, int slot, ref float speed)
    {
        var isFrozen = unit.freezeTimer > 0;
        if (UnitShooting.StandsToShoot(ref unit.attackValues, deltaTime) || isFrozen) speed = 0;
        if (isFrozen)
        {
            StayFrozen(ref unit);
            var isPulled = unit.hold.skill != 0 && module.GetUnit(slot).hold.pulledTo != null;
            if (!isPulled) return Step.OnWay;
        }
        Advance(ref unit, slot, speed);
        if (unit.isDead || (unit.currentDistance <= 0 && unit.hold.skill == 0)) return Step.Nowhere;
        if (unit.hold.skill != 0 && module.GetUnit(slot).hold.arrival != null) return Step.Arrived;
        return unit.currentDistance >= route.spline.length ? Step.Arrived : Step.OnWay;
    }

    private void StayFrozen(ref Unit.Values unit)
    {
        unit.skillSlowdownCoefficient = unit.blindSpotSpeedCoefficient = 1;
        unit.freezeTimer -= deltaTime;
        if (unit.freezeTimer <= 0) unit.halos.Remove(unit.freezeHaloType);
    }

    private void Advance(ref Unit.Values unit, int slot, float speed)
    {
        speed = UnitPace.SlowDown(speed, unit, group, parameters.units);
        // Morale doesn't change the speed of disarmed units.
        if (unit.isDisarmed && owner.strength.speedPercent > 0) speed /= owner.strength.speedPercent;
        if (unit.hold.skill != 0) speed = module.GetUnit(slot).hold.MoveInHold(speed, deltaTime);
        var step = speed * distance;
        // Wind can stop units, but not push them back.
        if (wind != Vector2.zero && unit.hold.skill == 0)
            step = float.Max(0, step + Environment.Wind.GetWindMultiplier(FindHeading(unit, speed), wind) * deltaTime);
        unit.currentDistance += step;
        unit.skillSlowdownCoefficient = unit.blindSpotSpeedCoefficient = 1;
    }

    /// <summary>The direction in which the unit moved in the last tick. If a walking unit hardly moved, this is the direction of its route.</summary>
    private Vector2 FindHeading(in Unit.Values unit, float speed)
    {
        var moved = unit.position - unit.prevPosition;
        if (speed <= 0 || moved.sqrMagnitude > 1) return moved;
        return route.spline.GetPosition(unit.splineIndex, unit.currentDistance + 1, direction)
            - route.spline.GetPosition(unit.splineIndex, unit.currentDistance, direction);
    }

    /// <summary>Applies the effects of the ground, and moves the unit to its new position.</summary>
    private void Settle(ref Unit.Values unit, int slot, Ground ground, float speed)
    {
        unit.zone = ground.zone | unit.skillZoneFlags | unit.areaZoneFlags;
        unit.zoneSlowdownCoefficient = ground.slowdown;
        unit.areaZoneFlags = ZoneType.None;
        if (unit.attackData.canAttack)
        {
            module.hasArmedUnits = true;
            UnitShooting.CarryArms(ref unit.attackData, ref unit.attackValues, deltaTime);
        }
        CreepPastTheFallen(ref unit);
        Place(ref unit, slot);
        if (!route.isFlying && speed > 0) animations.AdvanceTick(speed * deltaTime, ref unit.animation);
        player.unitsMap.Set(slot, unit.position);
    }

    private void CreepPastTheFallen(ref Unit.Values unit)
    {
        if (unit.lastOnFireTimer <= 0)
        {
            if (group.lastOnFireTimer <= 0) return;
            var range = parameters.units.crawlAnimationRange;
            if ((unit.position - group.lastFirePosition).sqrMagnitude > range * range) return;
            unit.lastOnFireTimer = parameters.units.lastFireTimer;
        }
        unit.lastOnFireTimer -= deltaTime;
    }

    private void Place(ref Unit.Values unit, int slot)
    {
        var lane = route.spline.subSplines[unit.splineIndex];
        var progress = route.spline.GetProgress(unit.currentDistance, direction);
        var position = lane.GetPosition(lane.length * progress, direction, ref module.laneSteps[slot], out var alpha, out var orientation);
        var offset = unit.spawnOffsetRandom * GetMoraleOffsetFactor(ref unit) * alpha;
        unit.prevPosition = unit.position;
        var height = unit.hold.skill != 0 || route.isFlying ? module.GetUnit(slot).height : 0;
        unit.position = new(position.x + offset, position.y + offset + height);
        if (thrown != null) unit.position += thrown.GetSideShift(module.GetUnit(slot));
        if (unit.hold.skill != 0)
            unit.position = module.GetUnit(slot).hold.controller!.GetPosition(module.GetUnit(slot), unit.position);
        unit.orientation = unit.animationOrientation = (byte)orientation;
        if (!unit.attackData.attack360) return;
        unit.orientation = (byte)unit.attackValues.orientation;
        if (unit.attackValues.targetID != UnitId.Invalid) unit.animationOrientation = unit.orientation;
    }

    /// <summary>
    /// How much of its random offset from the lane the unit keeps, from 0 to 1. The higher the morale, the closer units stay to their lanes.
    /// </summary>
    private float GetMoraleOffsetFactor(ref Unit.Values unit)
    {
        var units = parameters.units;
        var target = Arithmetic.Clamp01(owner.morale.moralePercent * units.positionRandomOffsetMaxFactor);
        unit.currentOffsetMoraleFactor += (target - unit.currentOffsetMoraleFactor)
            * Arithmetic.Clamp01(units.positionRandomOffsetSpeed * deltaTime);
        return 1 - unit.currentOffsetMoraleFactor;
    }

    private readonly record struct Ground(ZoneType zone, float slowdown);
}
