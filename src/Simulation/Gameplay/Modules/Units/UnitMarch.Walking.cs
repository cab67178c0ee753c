/*
 * Turns a unit's speed factor into progress along its route, and that progress into a map
 * position. Walk advances currentDistance, which Place then converts, so a tick's movement shows
 * only once Place has run. Place also keeps the previous position, from which Walk derives the
 * heading for the wind in the next tick.
 */
using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Units;

/// <summary>How far a unit comes in a tick, and where that takes it.</summary>
internal readonly ref partial struct UnitMarch
{
    private void Walk(ref Unit.Values unit, int slot, float speed)
    {
        speed = Unit.SlowDown(speed, unit, group, parameters.units);
        // Whoever has lost their weapon walks as if morale changed nothing.
        if (unit.isDisarmed && owner.strength.speedPercent > 0) speed /= owner.strength.speedPercent;
        if (unit.hold.skill != 0) speed = module.GetUnit(slot).MoveInHold(speed, deltaTime);
        else if (isWindy) unit.currentDistance += environment.GetWindMultiplier(unit.position - unit.prevPosition) * deltaTime;
        // The distance already covers the whole tick, so it isn't multiplied by deltaTime, unlike
        // the wind.
        unit.currentDistance += speed * distance;
        // Reset only after the speed is calculated: a slowdown lasts only if it is set again
        // before the next walk.
        unit.skillSlowdownCoefficient = unit.blindSpotSpeedCoefficient = 1;
    }

    /// <summary>Those who fly pass above everything. Water slows the others down only as far as the rain has filled it.</summary>
    private float GetSlowdown(float slowdown, ZoneType zone)
    {
        if (route.isFlying) return 1;
        // With a slowdown of 2 and a puddle factor of 0.25, the result is Lerp(2, 1, 0.75) = 1.25.
        return (zone & ZoneType.Water) == 0 ? slowdown
            : Arithmetic.Lerp(slowdown, 1, Arithmetic.Clamp01(1 - environment.GetPuddlesSlowdownFactor()));
    }

    private void CreepPastTheFallen(ref Unit.Values unit)
    {
        // Once started, the timer runs down even if the unit leaves the range. It can restart
        // while the group's timer is still running.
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
        // Progress is a share of the route, scaled to the unit's own lane, so units on lanes of
        // different length stay level.
        var position = lane.GetPosition(lane.length * progress, direction, out var alpha, out var orientation);
        var offset = unit.spawnOffsetRandom * GetMoraleOffsetFactor(ref unit) * alpha;
        unit.prevPosition = unit.position;
        var height = unit.hold.skill != 0 ? module.GetUnit(slot).height : Unit.GetHeight(route, unit.currentDistance, parameters.units);
        unit.position = new(position.x + offset, position.y + offset + height);
        if (unit.hold.skill != 0) unit.position = module.GetUnit(slot).holder!.GetPosition(module.GetUnit(slot), unit.position);
        unit.orientation = unit.animationOrientation = (byte)orientation;
        if (!unit.attackData.attack360) return;
        unit.orientation = (byte)unit.attackValues.orientation;
        // Without a target, the animation keeps facing along the lane.
        if (unit.attackValues.targetID != UnitId.Invalid) unit.animationOrientation = unit.orientation;
    }

    /// <summary>High morale draws units into straight lanes.</summary>
    private float GetMoraleOffsetFactor(ref Unit.Values unit)
    {
        var units = parameters.units;
        var target = Arithmetic.Clamp01(owner.morale.moralePercent * units.positionRandomOffsetMaxFactor);
        // Closes part of the gap per tick: at speed 2 and a deltaTime of 0.1, a fifth. The clamp
        // prevents overshooting.
        unit.currentOffsetMoraleFactor += (target - unit.currentOffsetMoraleFactor)
            * Arithmetic.Clamp01(units.positionRandomOffsetSpeed * deltaTime);
        return 1 - unit.currentOffsetMoraleFactor;
    }
}
