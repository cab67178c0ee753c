using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>For the rest of their way, units shoot at other units in front of them while they march.</summary>
public sealed class UnitsCharge : SkillUnitsModificatorInfoBase, IUnitMarker
{
    public float shootDistance = 80;

    /// <summary>The field of view in degrees, half of it to each side of the unit's direction.</summary>
    public float shootAngle = 90;

    // The limits of the random time, in seconds, until a unit looks for its next target. The first two apply after a shot, the last two after a
    // search that finds nothing.
    public float minChargeTime = 0.8f;
    public float maxChargeTime = 1.2f;
    public float minWaitTime = 0.2f;
    public float maxWaitTime = 0.5f;

    /// <summary>The owners of the targets, relative to the owner of the unit that shoots.</summary>
    public PlayersModule.PlayersFilter shootFilter = PlayersModule.PlayersFilter.EnemiesAndNeutral;

    public override ModificatorBase Create() => new Modificator(this);

    public void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        mark.timer -= deltaTime;
        if (mark.timer > 0) return;
        var target = FindTarget(unit);
        mark.timer = target == null ? unit.battle.random.GetFloat(minWaitTime, maxWaitTime)
            : unit.battle.random.GetFloat(minChargeTime, maxChargeTime);
        if (target != null) Shoot(unit, target, unit.battle.players.GetByIndex(mark.caster)!);
    }

    private void Shoot(Unit unit, Unit target, Player killer)
    {
        var battle = unit.battle;
        battle.view.PlaySound(battle.parameters.unitsAttack.GetCurrentConfig().attackSfx, unit.owner, unit.position);
        battle.view.OnUnitShot(unit, target);
        target.KillBySkill(killer, this, unit.position);
    }

    /// <summary>A target in the unit's field of view; null if there is none, or if the unit hardly moves.</summary>
    private Unit? FindTarget(Unit unit)
    {
        var way = unit.position - unit.values.prevPosition;
        if (way.sqrMagnitude < 0.1f) return null;
        var halfAngleCos = Arithmetic.Cos(shootAngle * MathF.PI / 360);
        foreach (var other in new ReachableUnits(unit.owner, shootFilter, unit.position, shootDistance))
        {
            var offset = other.position - unit.position;
            if (!other.values.targeted && offset.sqrMagnitude <= shootDistance * shootDistance
                && Vector2.Dot(way.normalized, offset.normalized) is > 0 and var cos && cos >= halfAngleCos) return other;
        }
        return null;
    }

    public sealed class Modificator(UnitsCharge info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit) => unit.marks.Add(this);
    }
}
