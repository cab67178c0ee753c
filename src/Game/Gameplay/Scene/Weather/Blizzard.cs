using KX;
using KX.Engine;
using Stage.Particles;
using Stage.Scene;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>A dense snowstorm. Lighter snow announces it a few seconds earlier.</summary>
internal sealed class Blizzard : Node
{
    /// <summary>How many seconds before the storm the snow begins to drift.</summary>
    private const float Warning = 5;
    private const float WarningAmount = 0.3f;

    /// <summary>How fast the storm grows and abates, per second.</summary>
    private const float Swelling = 0.6f;

    private static readonly Gradient appearance = Gradient.Between(0.15f, 0.85f);

    private static readonly Spray driving = new("effect/snow-streak")
    {
        life = (0.8f, 1.2f), speed = (1200, 1700), direction = (-162, -158), colorOverLife = appearance,
    };

    private static readonly Spray drifting = new("effect/snow-cloud")
    {
        life = (2.5f, 3.5f), speed = (600, 900), direction = (-172, -168), scale = (1.4f, 2.4f), colorOverLife = appearance,
    };

    private static readonly Color veil = Color.Parse("#dfeaf6").WithAlpha(0.36f);

    private readonly Battle battle;
    private readonly ScreenTint air;
    private readonly WeatherParticles clouds;
    private readonly WeatherParticles snow;
    private readonly RepeatingSound gusts;
    private float strength;

    public Blizzard(GameplayComponent root)
    {
        battle = root.battle;
        gusts = new(battle, "weather/gust", seconds: (4, 9));
        air = Add(new ScreenTint(root.camera));
        clouds = Add(new WeatherParticles(root.camera, drifting, 18));
        snow = Add(new WeatherParticles(root.camera, driving, battle.parameters.weather.maxBlizzardParticles));
    }

    protected override void Update(float elapsed)
    {
        var wanted = FindStrength();
        strength += float.Clamp(wanted - strength, -Swelling * elapsed, Swelling * elapsed);
        air.color = veil.WithAlpha(veil.a * strength);
        clouds.amount = snow.amount = strength;
        gusts.Update(wanted > 0, elapsed);
    }

    private float FindStrength()
    {
        if (battle.environment.weather.IsBlizzard()) return 1;
        var untilNext = (1 - battle.environment.weather.values.blizzardWaitTimer) * battle.parameters.weather.blizzardWaitTime;
        return untilNext < Warning ? WarningAmount : 0;
    }
}

/// <summary>Thick flakes that fall slowly during a snowfall.</summary>
internal sealed class Snowfall(GameplayComponent root) : Node
{
    private static readonly Spray falling = new("effect/snowflake")
    {
        life = (3, 5), speed = (110, 190), direction = (-110, -70), noise = 120, scale = (0.7f, 1.9f), colorOverLife = Gradient.Between(0.15f, 0.85f),
    };

    private readonly WeatherParticles flakes
        = root.layers.above.Add(new WeatherParticles(root.camera, falling, root.battle.parameters.weather.maxSnowParticles));

    protected override void Update(float elapsed)
        => flakes.amount = root.battle.environment.weather.values.snowState == SnowState.Snowfall ? 1 : 0;
}
