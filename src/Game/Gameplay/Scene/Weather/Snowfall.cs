/*
 * Switches a Flurry of snowflakes in the layer above fully on during snowfall and off otherwise.
 */
using KX.Engine;
using Stage.Particles;
using Stage.Scene;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Thick flakes that fall slowly while the snow grows.</summary>
internal sealed class Snowfall(GameplayComponent root) : Node
{
    /// <summary>
    /// Flurry uses the middle of each range: 4 seconds at 150 straight down, which makes its box
    /// 600 higher than the view.
    /// </summary>
    private static readonly Spray falling = new("effect/snowflake")
    {
        life = (3, 5), speed = (110, 190), direction = (-110, -70), scale = (0.7f, 1.9f), colorOverLife = Gradient.Between(0.15f, 0.85f),
    };

    private readonly Flurry flakes = root.layers.above.Add(new Flurry(root.camera, falling, root.battle.parameters.weather.maxSnowParticles));

    protected override void Update(float elapsed)
        => flakes.amount = root.battle.environment.weather.values.snowState == SnowState.Snowfall ? 1 : 0;
}
