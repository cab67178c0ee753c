using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// On some maps the wind blows in gusts, each from another side. It drives those who go with it and holds up those who go against it.
/// </summary>
public sealed class Wind(Module environment, MapEnvironmentModule.Wind parameters)
{
    private const int DirectionsCount = 8;

    public ref Values values => ref environment.battle.currentState.environment.value.wind;

    public bool isBlowing => values.blowTimer > 0;

    internal void AdvanceTick(float deltaTime)
    {
        if (parameters.isEnabled) UpdateWind(deltaTime);
    }

    /// <summary>How much faster the wind makes a unit that goes this way, in units of the map a second.</summary>
    public float GetWindMultiplier(Vector2 unitDirection) => isBlowing ? Vector2.Dot(unitDirection.normalized, values.force) : 0;

    internal void SetupIdleTime()
    {
        values.idleTimer = random.GetFloat(parameters.minIdleDuration, parameters.maxIdleDuration);
        values.visualDirectionIndex = -1;
    }

    private RandomModule random => environment.battle.random;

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
            values.idleTimer -= deltaTime;
            if (values.idleTimer <= 0) SetupBlow();
        }
        else if (values.blowTimer > 0)
        {
            values.blowTimer -= deltaTime;
            if (values.blowTimer <= 0) SetupIdleTime();
        }
    }

    public struct Values
    {
        /// <summary>Of this gust or the last, in units of the map a second.</summary>
        public Vector2 force;

        /// <summary>The seconds left of this gust.</summary>
        public float blowTimer;

        /// <summary>The seconds left until the next gust.</summary>
        public float idleTimer;

        /// <summary>From 0, upwards, clockwise to 7; -1 while there is no wind.</summary>
        public int visualDirectionIndex;

        /// <summary>The same of the last gust.</summary>
        public int activeDirectionIndex;
    }
}
