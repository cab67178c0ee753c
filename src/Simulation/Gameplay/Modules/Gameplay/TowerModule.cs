using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Shoots at passing units, from a building that is a tower. A target chosen in one tick is shot at in the next.</summary>
public sealed partial class TowerModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.towerValues;

    public override void OnOwnerChanged(Player oldOwner, Player newOwner)
    {
        values.killCount = 0;
        ForgetTarget();
    }

    public void OnTypeChanged()
    {
        if (point.type == PointInfo.Type.Tower) return;
        ForgetTarget();
        values.state = State.Idle;
    }

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.state == State.Idle) return;
        if (values.state == State.Attacking) Fire();
        if (values.fireCooldownTimer >= 1)
        {
            // the rest counts for the next shot
            values.fireCooldownTimer -= 1;
            values.state = State.Idle;
        }
        var owner = point.owner;
        values.fireCooldownTimer += owner.customRules.GetTowerFirePerSecond(point.parameters.firePerSecond, point) * deltaTime
            * owner.values.towersFireRateCoefficient * owner.values.passiveSkills.buildingSpeedFire;
    }

    /// <summary>The shot is spent even when the target is gone.</summary>
    private void Fire()
    {
        values.state = State.Recharging;
        if (battle.units.GetUnitById(values.attackingUnitId) is not { values.isDead: false }) return;
        var firePoint = point.position + point.parameters.shootProjectileOffset;
        battle.view.PlaySound(point.parameters.towerFireSFX, point.owner, firePoint);
        battle.towers.Fire(this, firePoint);
        foreach (var effect in point.modificators) effect.OnTowerFire(point);
    }

    /// <summary>Other towers may choose it then.</summary>
    private void ForgetTarget()
    {
        if (values.state != State.Attacking) return;
        values.state = State.Idle;
        if (battle.units.GetUnitById(values.attackingUnitId) is { } unit) unit.values.targeted = false;
    }

    public struct Values
    {
        public State state;

        /// <summary>The index of the player whose unit was chosen last.</summary>
        public byte lastVictim;

        /// <summary>Up to 1, when the next shot is ready.</summary>
        public float fireCooldownTimer;

        /// <summary>Since the tower has its owner.</summary>
        public int killCount;
        public UnitId attackingUnitId;

        /// <summary>Where the bullet will meet it.</summary>
        public Vector2 attackPosition;
    }

    public enum State : byte
    {
        Idle,

        /// <summary>The shot leaves in the next tick.</summary>
        Attacking,
        Recharging,
    }
}
