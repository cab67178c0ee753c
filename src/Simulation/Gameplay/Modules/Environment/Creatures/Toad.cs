using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A toad that catches passing units one by one. When it is full it bursts, which resets all buildings to level 1.</summary>
public sealed class Toad(Module module, MapEnvironmentModule.Toad config) : BossBase(module)
{
    /// <summary>The maximum number of units in reach from which the toad chooses its target.</summary>
    private const int MaxTargets = 100;

    public MapEnvironmentModule.Toad config { get; } = config;

    public ref Values values => ref module.values.toad;

    public bool isExploding => values.explodeDelayTimer > 0 || values.explodeTimer > 0;

    private Battle battle => module.battle;

    /// <summary>Seconds from the start of an attack until the tongue is fully extended and catches the unit.</summary>
    private float halfAttack => config.attackDuration / 2;

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        var isHungry = !isExploding;
        if (!isHungry) Burst(ref values, deltaTime);
        if (values.attackState == AttackState.Attacking) Attack(ref values, deltaTime);
        else if (values.attackTimer > 0) values.attackTimer -= deltaTime;
        else if (isHungry && ChooseTarget() is { } unit) Aim(ref values, unit);
    }

    /// <summary>How far the toad's tongue is stretched out towards its target, from 0 to 1.</summary>
    /// <param name="ahead">Seconds since the last tick.</param>
    public float GetTongueProgress(float ahead)
    {
        if (values.attackState != AttackState.Attacking || values.tongueDuration <= 0) return 0;
        return float.Max(0, 1 - MathF.Abs(halfAttack - values.attackTimer + ahead) / values.tongueDuration);
    }

    /// <summary>Estimates how many units of a group the toad will catch on the route.</summary>
    public int EstimateLosses(int count, Route route, float unitsSpeed)
    {
        var reach = route.spline.GetLengthIn(ZoneType.Toad);
        if (reach <= 0) return 0;
        var rows = (count - 1) / battle.parameters.common.unitsInRow;
        return (int)MathF.Ceiling((reach + rows * battle.parameters.units.rowsOffset) / unitsSpeed
            / (config.attackDuration + config.postAttackDuration));
    }

    private void Aim(ref Values values, Unit unit)
    {
        unit.values.targeted = true; // so that towers don't shoot at it, too
        var distance = Vector2.Distance(config.position, unit.position);
        values = values with
        {
            attackState = AttackState.Attacking,
            attackTimer = config.attackDuration,
            targetId = unit.id,
            targetPosition = unit.position,
            lastCaught = -1,
            tongueDuration = distance / float.Max(distance / halfAttack, config.tongueVelocity),
        };
    }

    private void Attack(ref Values values, float deltaTime)
    {
        values.attackTimer -= deltaTime;
        if (battle.units.GetUnitById(values.targetId) is not { values.isDead: false } unit) values.targetId = UnitId.Invalid; // the target is gone
        else
        {
            values.targetPosition = unit.position;
            if (values.attackTimer <= halfAttack) Catch(ref values, unit);
        }
        if (values.attackTimer > 0) return;
        values.attackState = AttackState.PostAttack;
        values.attackTimer = config.postAttackDuration;
    }

    private void Catch(ref Values values, Unit unit)
    {
        values.targetId = UnitId.Invalid;
        unit.values.targeted = false;
        var owner = unit.owner.index;
        if (!unit.Kill(PlayerStatistic.Key.UnitsKilledByBoss, config.position, noSoul: true)) return;
        unit.values.invisibleTimer = 0; // removes the body, which the toad has swallowed
        values.lastCaught = owner;
        values.catchTick = (int)battle.tick;
        values.unitsCount++;
        if (values.unitsCount < config.maxUnits) return;
        values.unitsCount = 0;
        values.explodeDelayTimer = config.explodeDelay;
        values.explodeTimer = config.explosionDuration;
        if (config.explodeDelay <= 0) Explode(ref values);
    }

    private void Burst(ref Values values, float deltaTime)
    {
        if (values.explodeDelayTimer <= 0) values.explodeTimer -= deltaTime;
        else if (TimeModule.CountDown(ref values.explodeDelayTimer, deltaTime)) Explode(ref values);
    }

    private void Explode(ref Values values)
    {
        values.explodeTick = (int)battle.tick;
        foreach (var point in battle.gameplay.points)
            if (point.level > 1) point.upgrade.ChangeLevel(1 - point.level);
    }

    private Unit? ChooseTarget()
    {
        Span<int> found = stackalloc int[MaxTargets];
        var count = 0;
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units)
                if (count < MaxTargets && IsInReach(unit)) found[count++] = unit.slot;
        return count == 0 ? null : battle.units.GetUnit(found[battle.random.GetInt(0, count)]);
    }

    /// <summary>Whether the toad can catch the unit before the unit reaches a building.</summary>
    private bool IsInReach(Unit unit)
        => (unit.values.zone & ZoneType.Toad) != 0 && unit is { values.targeted: false, isTargetable: true } && unit.pace.timeToPoint >= halfAttack;

    public enum AttackState : byte
    {
        /// <summary>The toad rests after an attack, or waits for the next unit.</summary>
        PostAttack,
        Attacking,
    }

    public struct Values
    {
        /// <summary>The number of units caught since the toad was last full.</summary>
        public int unitsCount;
        public AttackState attackState;

        /// <summary>Seconds left of the attack, or of the pause after it.</summary>
        public float attackTimer;
        public UnitId targetId;
        public Vector2 targetPosition;

        /// <summary>The seconds that the tongue needs to reach the target.</summary>
        public float tongueDuration;

        /// <summary>Seconds until the toad bursts, and the seconds left of the explosion after that.</summary>
        public float explodeDelayTimer;
        public float explodeTimer;

        // For the display: the index of the player whose unit was caught in the latest attack (-1 for none), and the ticks of the last catch and the
        // last explosion.
        public int lastCaught;
        public int catchTick;
        public int explodeTick;
    }
}
