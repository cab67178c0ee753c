/*
 * Runs the shooting cycle of an armed unit, whose stage is held in the timers of
 * values.attackValues. Each call of TryFire counts up one timer: attackTimer until a target is
 * sought, shootDelayTimer until Shoot, then deathDelayTimer until Land deals the damage. Between
 * ticks the target is kept only as an id, which Shoot and Land look up again.
 */
using VL2.Database;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// Units fight for buildings, not with each other, unless a skill arms them. An armed unit looks for a target, stands still to
/// aim, shoots and stands for another moment; the shot needs its time to arrive.
/// </summary>
public sealed partial class Unit
{
    internal void TryFire(float deltaTime)
    {
        ref var values = ref this.values;
        var config = battle.parameters.unitsAttack.GetCurrentConfig();
        if (values.isDead || !values.attackData.canAttack || config.attackTime <= 0) return;
        ref var shot = ref values.attackValues;
        // The last stage is checked first. A timer above 0 marks its stage as running, so Shoot
        // starts deathDelayTimer with deltaTime, not 0.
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
            // Finding a target doesn't clear attackTimer, so once it is full, the search repeats
            // each tick until it succeeds.
            shot.attackTimer += deltaTime;
            if (shot.attackTimer >= config.attackTime) AssignNewTarget(deltaTime);
        }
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
        var (owner, range) = (this.owner, values.attackValues.range);
        // The order of the players decides, not the distance: the first one outside the alliance
        // with a target in range is taken. Slot 0 means none.
        foreach (var player in battle.players.players)
            if (!battle.players.InAlliance(player, owner) && player.unitsMap.GetTarget(this, range) is not 0 and var slot)
                return module.GetUnit(slot);
        return null;
    }

    private void Shoot(in BattleParametersInfo.UnitsAttackConfig config, float deltaTime)
    {
        ref var shot = ref values.attackValues;
        if (module.GetUnitById(shot.targetID) is not { } target)
        {
            StopShooting(config);
            return;
        }
        battle.view.PlaySound(config.attackSfx, owner, position);
        battle.view.OnUnitShot(this, target);
        shot.shootDelayTimer = 0;
        shot.deathDelayTimer = deltaTime;
        shot.moveDelayTimer = config.moveDelayTime;
    }

    /// <summary>The shot arrives. It finds its target even if that has fallen meanwhile.</summary>
    private void Land(in BattleParametersInfo.UnitsAttackConfig config, float deltaTime)
    {
        var target = module.GetUnitById(values.attackValues.targetID);
        if (target == null || (target.values.isDead && !AssignNewTarget(deltaTime)))
        {
            StopShooting(config);
            return;
        }
        ref var shot = ref values.attackValues;
        // With attackDamage 0.75 and damageRange 0.125, a hit takes between 0.625 and 0.875, so a
        // unit with health 1 falls to the second.
        var damage = config.attackDamage + battle.random.GetFloat(-config.damageRange, config.damageRange);
        // If the target survives, attackTimer is still full and the next tick searches again.
        // After a kill, aiming at the next target starts at once.
        if (!target.Hit(damage, this)) shot.shootDelayTimer = shot.deathDelayTimer = 0;
        else if (AssignNewTarget(deltaTime)) shot.deathDelayTimer = 0;
        else StopShooting(config);
    }

    /// <returns>Whether the unit dies of it.</returns>
    private bool Hit(float damage, Unit source)
    {
        values.health -= damage;
        return values.health <= 0 && Kill(PlayerStatistic.Key.KilledByUnit, source.position);
    }

    /// <summary>
    /// Replacing the whole struct also empties attackTimer, so the full attackTime must pass before
    /// the next search.
    /// </summary>
    private void StopShooting(in BattleParametersInfo.UnitsAttackConfig config)
        => values.attackValues = new() { moveDelayTimer = config.moveDelayTime };
}
