using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// The gusts of wind on some maps, and the wind called by a skill. Wind speeds up units that move with it, and slows down those that move against it.
/// </summary>
public sealed class Wind(Module environment, MapEnvironmentModule.Wind parameters)
{
    private const int DirectionsCount = 8;

    public ref Values values => ref environment.battle.currentState.environment.value.wind;

    public bool isBlowing => values.blowTimer > 0;

    /// <summary>The direction of the wind for the display: clockwise from 0 (up) to 7, or -1 if there is none.</summary>
    public int shownDirection => values.called.force == Vector2.zero ? values.visualDirectionIndex
        : (DirectionsCount + 2 - Geometry.GetOrientation(Vector2.zero, values.called.force)) % DirectionsCount;

    private RandomModule random => environment.battle.random;

    /// <summary>How much the wind speeds up a unit that moves in this direction, in map units per second.</summary>
    public static float GetWindMultiplier(Vector2 unitDirection, Vector2 force) => Vector2.Dot(unitDirection.normalized, force);

    /// <summary>The total force on a player's units: the gust plus the wind called by a skill.</summary>
    public Vector2 GetForce(Player player)
    {
        var force = isBlowing ? values.force : Vector2.zero;
        ref var called = ref values.called;
        if (called.force == Vector2.zero) return force;
        var players = environment.battle.players;
        var isFelt = players.CompareMyRelations(player, players.GetByIndex(called.caller), called.feltBy);
        return isFelt ? force + called.force : force;
    }

    /// <summary>Creates a wind that lasts until <see cref="EndCalledWind"/> or the next call.</summary>
    /// <param name="feltBy">The players affected by this wind, relative to the caller.</param>
    internal void Call(Vector2 force, Player caller, PlayersModule.PlayersFilter feltBy)
        => values.called = new() { force = force, caller = caller.index, feltBy = feltBy };

    internal void EndCalledWind() => values.called = default;

    internal void AdvanceTick(float deltaTime)
    {
        if (parameters.isEnabled) UpdateWind(deltaTime);
    }

    internal void SetupIdleTime()
    {
        values.idleTimer = random.GetFloat(parameters.minIdleDuration, parameters.maxIdleDuration);
        values.visualDirectionIndex = -1;
    }

    private void SetupBlow()
    {
        ref var values = ref this.values;
        values.blowTimer = random.GetFloat(parameters.minBlowDuration, parameters.maxBlowDuration);
        values.visualDirectionIndex = values.activeDirectionIndex = (values.activeDirectionIndex + 1) % DirectionsCount;
        var strength = random.GetFloat(parameters.minWindForceCoeffecient, parameters.maxWindForceCoeffecient);
        var angle = values.activeDirectionIndex * MathF.PI / 4;
        values.force = new Vector2(Arithmetic.Sin(angle), Arithmetic.Cos(angle)) * strength;
        environment.battle.view.PlaySound(parameters.sfxOnActivate, null);
    }

    private void UpdateWind(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.idleTimer > 0)
        {
            if (TimeModule.CountDown(ref values.idleTimer, deltaTime)) SetupBlow();
        }
        else if (TimeModule.CountDown(ref values.blowTimer, deltaTime)) SetupIdleTime();
    }

    public struct Values
    {
        /// <summary>The direction and strength of the current or last gust, in map units per second.</summary>
        public Vector2 force;

        /// <summary>Seconds left of the current gust.</summary>
        public float blowTimer;

        /// <summary>The seconds left until the next gust.</summary>
        public float idleTimer;

        /// <summary>The direction of the current gust, clockwise from 0 (up) to 7; -1 if there is none.</summary>
        public int visualDirectionIndex;

        /// <summary>The direction of the current or last gust.</summary>
        public int activeDirectionIndex;
        public CalledWind called;
    }

    /// <summary>Wind called by a skill.</summary>
    public struct CalledWind
    {
        public Vector2 force;

        /// <summary>The index of the player who has called it.</summary>
        public int caller;
        public PlayersModule.PlayersFilter feltBy;
    }
}
