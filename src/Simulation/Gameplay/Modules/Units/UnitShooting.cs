using VL2.Database;

namespace VL2.Gameplay.Modules.Units;

/// <summary>Lets a unit shoot at enemy units while a skill has armed it. The unit stands still to aim, and for a moment after each shot.</summary>
public readonly struct UnitShooting(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    private Battle battle => unit.battle;

    internal void TryFire(float deltaTime)
    {
        ref var values = ref this.values;
        var config = battle.parameters.unitsAttack.GetCurrentConfig();
        if (values.isDead || !values.attackData.canAttack || config.attackTime <= 0) return;
        ref var shot = ref values.attackValues;
        if (shot.deathDelayTimer > 0)
        {
            shot.deathDelayTimer += deltaTime;
            if (shot.deathDelayTimer >= config.deathDelayTime) Land(config, deltaTime);
        }
        else if (shot.shootDelayTimer > 0)
        {
            shot.shootDelayTimer += deltaTime;
            if (shot.shootDelayTimer >= config.shootDelayTime) Shoot(config, deltaTime);
        }
        else
        {
            shot.attackTimer += deltaTime;
            if (shot.attackTimer >= config.attackTime) AssignNewTarget(deltaTime);
        }
    }

    /// <summary>Whether an armed unit stands still, which it does while aiming and for a moment after the shot.</summary>
    internal static bool StandsToShoot(ref AttackValues shot, float deltaTime)
    {
        if (shot.moveDelayTimer <= 0) return shot.shootDelayTimer > 0;
        shot.moveDelayTimer -= deltaTime;
        return true;
    }

    /// <summary>Makes an armed unit look around, and disarms it when the time is over.</summary>
    internal static void CarryArms(ref AttackData arms, ref AttackValues shot, float deltaTime)
    {
        if (arms.attack360 && shot.targetID == UnitId.Invalid) shot.orientation = (shot.orientation + 1) % 8;
        if (arms.canAttackTimer == AttackData.Endless) return;
        arms.canAttackTimer -= deltaTime;
        if (arms.canAttackTimer > 0) return;
        arms = default;
        shot = default;
    }

    /// <returns>Whether there is a target.</returns>
    private bool AssignNewTarget(float deltaTime)
    {
        ref var shot = ref values.attackValues;
        var target = FindTarget();
        shot.targetID = target?.id ?? UnitId.Invalid;
        if (target != null) shot.shootDelayTimer += deltaTime;
        return target != null;
    }

    private Unit? FindTarget()
    {
        var (owner, range) = (unit.owner, values.attackValues.range);
        foreach (var player in battle.players.players)
            if (!battle.players.InAlliance(player, owner) && player.unitsMap.GetTarget(unit, range) is not 0 and var slot)
                return battle.units.GetUnit(slot);
        return null;
    }

    private void Shoot(in BattleParametersInfo.UnitsAttackConfig config, float deltaTime)
    {
        ref var shot = ref values.attackValues;
        if (battle.units.GetUnitById(shot.targetID) is not { } target)
        {
            StopShooting(config);
            return;
        }
        battle.view.PlaySound(config.attackSfx, unit.owner, unit.position);
        battle.view.OnUnitShot(unit, target);
        shot.shootDelayTimer = 0;
        shot.deathDelayTimer = deltaTime;
        shot.moveDelayTimer = config.moveDelayTime;
    }

    /// <summary>Called when the shot reaches its target. If the target has already died, the shot is lost.</summary>
    private void Land(in BattleParametersInfo.UnitsAttackConfig config, float deltaTime)
    {
        var target = battle.units.GetUnitById(values.attackValues.targetID);
        if (target == null || (target.values.isDead && !AssignNewTarget(deltaTime)))
        {
            StopShooting(config);
            return;
        }
        ref var shot = ref values.attackValues;
        var damage = config.attackDamage + battle.random.GetFloat(-config.damageRange, config.damageRange);
        if (!Hit(target, damage)) shot.shootDelayTimer = shot.deathDelayTimer = 0;
        else if (AssignNewTarget(deltaTime)) shot.deathDelayTimer = 0;
        else StopShooting(config);
    }

    /// <returns>Whether the target has died.</returns>
    private bool Hit(Unit target, float damage)
    {
        ref var health = ref target.values.health;
        health -= damage;
        if (health > 0 || !target.Kill(PlayerStatistic.Key.DeadByUnit, unit.position)) return false;
        if (target.group.isFake) return true;
        unit.owner.stats.Add(PlayerStatistic.Key.KilledByUnit, 1);
        unit.owner.AddKills(target.owner, 1);
        return true;
    }

    private void StopShooting(in BattleParametersInfo.UnitsAttackConfig config)
        => values.attackValues = new() { moveDelayTimer = config.moveDelayTime };

    /// <summary>Whether a skill has armed the unit, and how.</summary>
    public struct AttackData
    {
        public const float Endless = -1;

        public bool canAttack;

        /// <summary>Whether the unit keeps turning until it finds a target.</summary>
        public bool attack360;

        /// <summary>For how many seconds the unit remains armed, or <see cref="Endless"/>.</summary>
        public float canAttackTimer;
        public float speedFactorOnAttackState;
    }

    /// <summary>The current shot.</summary>
    public struct AttackValues
    {
        public UnitId targetID;

        /// <summary>Seconds since the shot was fired.</summary>
        public float deathDelayTimer;
        public float attackTimer;

        /// <summary>For how many seconds the unit has been aiming. It stands still meanwhile.</summary>
        public float shootDelayTimer;

        /// <summary>For how many more seconds the unit stands still after the shot.</summary>
        public float moveDelayTimer;
        public float range;
        public int orientation;
    }
}
