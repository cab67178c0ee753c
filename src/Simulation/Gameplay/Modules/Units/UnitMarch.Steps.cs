using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Units;

/// <summary>What happens to a living unit in a tick, in this order.</summary>
internal readonly ref partial struct UnitMarch
{
    /// <returns>Whether the unit has arrived.</returns>
    private bool Move(ref Unit.Values unit, int slot)
    {
        if (unit.invisibleTimer > 0) unit.invisibleTimer -= deltaTime;
        if (FreezesToDeath(ref unit) || IsLeftBehind(unit))
        {
            module.GetUnit(slot).Kill(PlayerStatistic.Key.UnitsDeadBySkills, Vector2.zero, noSoul: true);
            return false;
        }

        var speed = group.stunDuration > 0 ? 0 : Unit.GetSpeedFactor(unit, owner, parameters.weather);
        speed = player.customRules.GetUnitsSpeed(speed, module.GetUnit(slot));
        unit.areaSpeedCoefficient = 1;
        unit.halos.AdvanceTick();
        if (unit.additionalSmithyLevel != 0 || unit.fixedAdditionalSmithyLevel != unit.actualAdditionalSmithyLevel)
            module.GetUnit(slot).UpdateAdditionalSmithyLevel();
        var slowdown = module.battle.map.zones.GetSlowdownCoefficient(unit.position, season, out var zone);
        if (hasRoughGround && !Wade(slot, zone, ref speed)) return false;

        if (StandsToShoot(ref unit)) speed = 0;
        if (unit.freezeTimer > 0)
        {
            StayFrozen(ref unit);
            speed = 0;
        }
        else
        {
            Walk(ref unit, slot, speed);
            if (unit.isDead || (unit.currentDistance <= 0 && unit.hold.skill == 0)) return false;
            if (unit.hold.skill != 0 && module.GetUnit(slot).arrival != null) return true;
            if (unit.currentDistance >= route.spline.length) return true;
        }
        unit.zone = zone;
        unit.zoneSlowdownCoefficient = GetSlowdown(slowdown, zone);
        if (unit.attackData.canAttack) CarryArms(ref unit);
        CreepPastTheFallen(ref unit);
        Place(ref unit, slot);
        if (!route.isFlying && speed > 0) animations.AdvanceTick(speed * deltaTime, ref unit.animation);
        player.unitsMap.Set(slot, unit.position);
        return false;
    }

    private bool FreezesToDeath(ref Unit.Values unit)
    {
        if (module.cold <= 0) return false;
        unit.blizzardHealth -= module.cold / unit.blizzardEffectResistanceFactor;
        return unit.blizzardHealth <= 0;
    }

    /// <summary>On a land that shrinks nobody survives outside the frame of their side.</summary>
    private bool IsLeftBehind(in Unit.Values unit)
        => battleRoyal != null && !player.info.isNeutral && !battleRoyal.IsPointInsideScreen(player, unit.position);

    /// <returns>False for a unit that has burned.</returns>
    private bool Wade(int slot, ZoneType zone, ref float speed)
    {
        var unit = module.GetUnit(slot);
        var isInGrass = module.battle.grassModule.IsAffectedByGrass(unit, deltaTime, out var isBurning, out var speedFactor, out var height);
        speed *= speedFactor;
        module.battle.winterModule.OnMove(unit, deltaTime, ref speed, zone);
        if (isBurning) unit.Kill(PlayerStatistic.Key.UnitsDeadBySkills, Vector2.zero);
        else unit.SetGrassAffect(isInGrass && height > 0, deltaTime);
        return !isBurning;
    }

    /// <summary>An armed unit stands while it aims, and for a moment after the shot.</summary>
    private bool StandsToShoot(ref Unit.Values unit)
    {
        ref var shot = ref unit.attackValues;
        if (shot.moveDelayTimer <= 0) return shot.shootDelayTimer > 0;
        shot.moveDelayTimer -= deltaTime;
        return true;
    }

    private void StayFrozen(ref Unit.Values unit)
    {
        unit.skillSlowdownCoefficient = unit.blindSpotSpeedCoefficient = 1;
        unit.freezeTimer -= deltaTime;
        if (unit.freezeTimer <= 0) unit.halos.Remove(unit.freezeHaloType);
    }

    private void CarryArms(ref Unit.Values unit)
    {
        ref var arms = ref unit.attackData;
        ref var shot = ref unit.attackValues;
        module.hasArmedUnits = true;
        if (arms.attack360 && shot.targetID == UnitId.Invalid) shot.orientation = (shot.orientation + 1) % 8;
        if (arms.canAttackTimer == Unit.AttackData.Endless) return;
        arms.canAttackTimer -= deltaTime;
        if (arms.canAttackTimer > 0) return;
        arms = default;
        shot = default;
    }
}
