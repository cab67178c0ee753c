using KX;
using VL2.Database.EnergySkills;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A pelican that flies across the map repeatedly and drops bombs, until towers shoot it down.</summary>
public sealed class FlyBomb : BossBase, ITowerTarget
{
    private readonly MapEnvironmentModule.FlyBomb.RallyPoints[] lines;

    public FlyBomb(Module module, MapEnvironmentModule.FlyBomb config) : base(module)
    {
        this.config = config;
        lines = config.rallyPoints ?? [];
        bombs = new(battle, config.gravity, explosionSkill);
        values.health = config.health;
        Rest();
    }

    public MapEnvironmentModule.FlyBomb config { get; }

    public DroppedBombs bombs { get; }

    public ref Values values => ref module.values.flyBomb;

    public bool isFlying => values.flyState == FlyState.Fly;

    public bool isHeadedRight => lines.Length == 0 || line.end.x > line.start.x;

    private SkillData? explosionSkill => config.explosionSkillResource ?? battle.parameters.bombSkill;

    private Battle battle => module.battle;

    private MapEnvironmentModule.FlyBomb.RallyPoints line => lines[values.line];

    /// <summary>Seconds needed to cross the map.</summary>
    private float timeToPass => Vector2.Distance(line.start, line.end) / config.flyVelocity;

    /// <summary>Registers the skill of the explosions, which must happen before the match starts.</summary>
    public override void OnLoad()
    {
        if (explosionSkill is { } skill) battle.skills.catalog.Add(skill);
    }

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.flyState == FlyState.Idle)
        {
            values.idleTimer -= deltaTime;
            if (values.idleTimer <= 0) TakeOff();
        }
        if (isFlying)
        {
            values.flyTimer += deltaTime;
            if (TimeModule.CountDown(ref values.dropCooldown, deltaTime)) Drop();
            if (values.flyTimer >= timeToPass) Rest();
        }
        bombs.AdvanceTick(deltaTime);
    }

    /// <summary>The position on the ground below the pelican, which sways a little.</summary>
    /// <param name="time">Seconds since the take-off.</param>
    public Vector2 GetPlace(float time)
    {
        var sway = config.amplitude.x * Arithmetic.Sin(time * config.frequency.x * MathF.Tau);
        return Vector2.Lerp(line.start, line.end, time / timeToPass) + new Vector2(sway, 0);
    }

    /// <summary>The height above the ground.</summary>
    public float GetHeight(float time) => values.flyHeight + config.amplitude.y * Arithmetic.Sin(time * config.frequency.y * MathF.Tau);

    /// <summary>Whether a bullet from the tower can hit the pelican, and where. The pelican keeps moving until the bullet arrives.</summary>
    public bool CanBeHit(ITowerModule tower, out Vector2 position)
    {
        position = default;
        if (!isFlying || !tower.range.Contains(GetPlace(values.flyTimer))) return false;
        var time = 0f;
        for (var i = 0; i < 4; i++)
        {
            var meeting = values.flyTimer + time;
            position = GetPlace(meeting) + new Vector2(0, GetHeight(meeting));
            time = Vector2.Distance(tower.range.origin, position) / tower.fireMetersPerSecond;
        }
        return values.flyTimer + time < timeToPass;
    }

    public void OnProjectileAttack(in BulletInfo bullet, Player shooter)
    {
        ref var values = ref this.values;
        if (values.flyState == FlyState.Killed) return;
        values.hitTick = (int)battle.tick;
        if (--values.health <= 0) values.flyState = FlyState.Killed;
    }

    private void Rest()
    {
        values.flyState = FlyState.Idle;
        values.idleTimer = battle.random.GetFloat(config.minIdleDuration, config.maxIdleDuration);
    }

    private void TakeOff()
    {
        if (lines.Length == 0)
        {
            Rest();
            return;
        }
        ref var values = ref this.values;
        values.flyHeight = battle.random.GetFloat(config.minDropBombHeight, config.maxDropBombHeight);
        values.line = battle.random.GetInt(0, lines.Length);
        values.flyState = FlyState.Fly;
        values.flyTimer = 0;
        values.droppedBombsCount = 0;
        WaitForBomb();
    }

    private void WaitForBomb()
    {
        if (config.maxBombsByPass < 0 || values.droppedBombsCount < config.maxBombsByPass)
            values.dropCooldown = battle.random.GetFloat(config.minDropBombPeriod, config.maxDropBombPeriod);
    }

    private void Drop()
    {
        values.droppedBombsCount++;
        bombs.Add(new()
        {
            start = GetPlace(values.flyTimer),
            velocity = (line.end - line.start).normalized * config.flyVelocity,
            height = GetHeight(values.flyTimer),
        });
        WaitForBomb();
    }

    public enum FlyState
    {
        Idle,
        Fly,
        Killed,
    }

    public struct Values
    {
        public FlyState flyState;

        /// <summary>The number of hits until the pelican is shot down.</summary>
        public int health;

        /// <summary>Seconds until the take-off.</summary>
        public float idleTimer;

        /// <summary>Seconds since the take-off.</summary>
        public float flyTimer;

        /// <summary>The index of the straight line along which the pelican flies.</summary>
        public int line;
        public float flyHeight;

        /// <summary>Seconds until the next bomb; 0 or less if no more bombs follow on this flight.</summary>
        public float dropCooldown;
        public int droppedBombsCount;

        /// <summary>The tick of the last hit, for the display.</summary>
        public int hitTick;
    }
}
