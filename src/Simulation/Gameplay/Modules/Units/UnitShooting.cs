using VL2.Database;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// Units fight for buildings, not with each other, unless a skill arms them. An armed unit looks for a target, stands still to
/// aim, shoots and stands for another moment; the shot needs its time to arrive.
/// </summary>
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

    /// <summary>Whether an armed unit stands, as it does while it aims, and for a moment after the shot.</summary>
    internal static bool StandsToShoot(ref AttackValues shot, float deltaTime)
    {
        if (shot.moveDelayTimer <= 0) return shot.shootDelayTimer > 0;
        shot.moveDelayTimer -= deltaTime;
        return true;
    }

    /// <summary>Lets an armed unit look around, and lay its arms down when their time is over.</summary>
    internal static void CarryArms(ref AttackData arms, ref AttackValues shot, float deltaTime)
    {
        if (arms.attack360 && shot.targetID == UnitId.Invalid) shot.orientation = (shot.orientation + 1) % 8;
        if (arms.canAttackTimer == AttackData.Endless) return;
        arms.canAttackTimer -= deltaTime;
        if (arms.canAttackTimer > 0) return;
        arms = default;
        shot = default;
    }

    /// <returns>Whether there is anybody to aim at.</returns>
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

    /// <summary>The shot arrives. It finds its target even if that has fallen meanwhile.</summary>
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

    /// <returns>Whether the unit dies of it.</returns>
    private bool Hit(Unit target, float damage)
    {
        ref var health = ref target.values.health;
        health -= damage;
        if (health > 0 || !target.Kill(PlayerStatistic.Key.DeadByUnit, unit.position)) return false;
        if (target.group.isFake) return true;
        unit.owner.stats.Add(PlayerStatistic.Key.KilledByUnit, 1);
        unit.owner.CountBeaten(target.owner, 1);
        return true;
    }

    private void StopShooting(in BattleParametersInfo.UnitsAttackConfig config)
        => values.attackValues = new() { moveDelayTimer = config.moveDelayTime };

    /// <summary>Whether the unit can shoot at others.</summary>
    public struct AttackData
    {
        public const float Endless = -1;

        public bool canAttack;

        /// <summary>Whether the unit looks around until it finds somebody.</summary>
        public bool attack360;

        /// <summary>The seconds for which the unit is still armed, or <see cref="Endless"/>.</summary>
        public float canAttackTimer;
        public float speedFactorOnAttackState;
    }

    /// <summary>The shot at hand.</summary>
    public struct AttackValues
    {
        public UnitId targetID;

        /// <summary>The seconds since the shot has left.</summary>
        public float deathDelayTimer;
        public float attackTimer;

        /// <summary>The seconds since the unit has begun to aim. It stands still meanwhile.</summary>
        public float shootDelayTimer;

        /// <summary>How many seconds the unit will still stand after a shot.</summary>
        public float moveDelayTimer;
        public float range;
        public int orientation;
    }
}
