using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>The gun of all kinds of towers. It chooses a target in one tick and shoots in the next.</summary>
public sealed class TowerGun(ITowerModule tower)
{
    private readonly TowerAim aim = new(tower);

    private Battle battle => tower.owner.battle;

    public void AdvanceTick(float deltaTime)
    {
        ref var values = ref tower.values;
        if (values.state == TowerModule.State.Idle) return;
        if (values.state == TowerModule.State.Attacking) Fire(ref values);
        if (values.fireCooldownTimer >= 1)
        {
            // the remainder counts for the next shot
            values.fireCooldownTimer -= 1;
            values.state = TowerModule.State.Idle;
        }
        values.fireCooldownTimer += tower.firePerSecond * deltaTime;
    }

    public void FindTarget() => aim.FindTarget();

    /// <summary>Releases the target, so that other towers can choose it.</summary>
    public void ForgetTarget()
    {
        ref var values = ref tower.values;
        if (values.state != TowerModule.State.Attacking) return;
        values.state = TowerModule.State.Idle;
        values.attackingTarget = 0;
        if (battle.units.GetUnitById(values.attackingUnitId) is { } unit) unit.values.targeted = false;
    }

    /// <summary>Shoots at the target. If the target is a unit that is dead or gone by now, the shot is lost.</summary>
    private void Fire(ref TowerModule.Values values)
    {
        values.state = TowerModule.State.Recharging;
        var target = values.attackingTarget;
        values.attackingTarget = 0;
        if (target == 0 && battle.units.GetUnitById(values.attackingUnitId) is not { values.isDead: false }) return;
        ref var bullet = ref battle.towers.bullets.Add();
        bullet = new()
        {
            owner = tower.owner.index,
            unitId = target == 0 ? values.attackingUnitId : UnitId.Invalid,
            target = target,
            firePoint = tower.firePosition,
            willAtPosition = values.attackPosition,
            flyTime = Vector2.Distance(tower.range.origin, values.attackPosition) / tower.fireMetersPerSecond,
        };
        tower.OnFire(ref bullet);
    }
}

/// <summary>Anything that shoots at passing units with a <see cref="TowerGun"/>: a building, or a flying tower created by a skill.</summary>
public interface ITowerModule
{
    Player owner { get; }

    /// <summary>The area in range: an ellipse, since the map is seen in perspective.</summary>
    Ellipse range { get; }

    /// <summary>The position where bullets start.</summary>
    Vector2 firePosition { get; }
    float fireMetersPerSecond { get; }
    float firePerSecond { get; }

    /// <summary>The state of the gun.</summary>
    ref TowerModule.Values values { get; }

    /// <summary>The building to shoot at if there is no other target, or null.</summary>
    PointInfo? FindBuilding() => null;

    /// <summary>Called for each shot. The tower marks the bullet as its own.</summary>
    void OnFire(ref BulletInfo bullet);
}
