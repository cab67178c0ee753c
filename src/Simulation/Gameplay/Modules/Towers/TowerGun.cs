using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>The gun that all towers have. A target chosen in one tick is shot at in the next.</summary>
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
            // the rest counts for the next shot
            values.fireCooldownTimer -= 1;
            values.state = TowerModule.State.Idle;
        }
        values.fireCooldownTimer += tower.firePerSecond * deltaTime;
    }

    public void FindTarget() => aim.FindTarget();

    /// <summary>Gives the target up, so that other towers may choose it.</summary>
    public void ForgetTarget()
    {
        ref var values = ref tower.values;
        if (values.state != TowerModule.State.Attacking) return;
        values.state = TowerModule.State.Idle;
        values.attackingTarget = 0;
        if (battle.units.GetUnitById(values.attackingUnitId) is { } unit) unit.values.targeted = false;
    }

    /// <summary>Shoots at the target. The shot is spent even when that is gone.</summary>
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

/// <summary>Whatever shoots at passing units with a <see cref="TowerGun"/>: a building, or something that a skill holds in the air.</summary>
public interface ITowerModule
{
    Player owner { get; }

    /// <summary>The area that it reaches: wider than high, as the eye sees a circle on the ground.</summary>
    Ellipse range { get; }

    /// <summary>Where the bullets begin to fly.</summary>
    Vector2 firePosition { get; }
    float fireMetersPerSecond { get; }
    float firePerSecond { get; }

    /// <summary>What the gun remembers from tick to tick.</summary>
    ref TowerModule.Values values { get; }

    /// <summary>What it shoots at while there is no unit; most do nothing then.</summary>
    PointInfo? FindBuilding() => null;

    /// <summary>A shot leaves. The tower says whose bullet it is.</summary>
    void OnFire(ref BulletInfo bullet);
}
