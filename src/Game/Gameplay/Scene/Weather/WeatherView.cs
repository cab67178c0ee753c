using KX.Engine;
using Stage.Particles;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Gameplay.Scene.Effects;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>The visuals and sounds of a match's weather.</summary>
public sealed class WeatherView : Node
{
    public WeatherView(GameplayComponent root)
    {
        var weather = root.battle.setup.startParameters.mapWeather;
        var season = root.battle.setup.startParameters.mapSeason;
        Add(new WindGusts(root)); // skills can cause wind on any map
        if (root.battle.battleRoyal != null)
            root.layers.fog.Add<Node>(root.camera.ground.scenery.sea ? new RisingSea(root) : new BattleRoyalFog(root));
        if (weather.HasFlag(MapWeather.Lightning)) Add(new Thunderstorm(root));
        if (weather.HasFlag(MapWeather.Rain)) Add(new Rain(root));
        if (season != MapSeason.Winter) root.layers.flat.Insert(weather.HasFlag(MapWeather.Rain) ? 1 : 0, new Puddles(root)); // above the rain's tint
        if (weather.HasFlag(MapWeather.Snow) && season == MapSeason.Winter) Add(new Snowfall(root));
        if (weather.HasFlag(MapWeather.Blizzard)) Add(new Blizzard(root));
    }
}

/// <summary>Lines in the air, and particles that are typical for the region, show the direction of a gust.</summary>
internal sealed class WindGusts(GameplayComponent root) : Node
{
    private static readonly Gradient appearance = Gradient.Between(0.3f, 0.7f);

    private static readonly Spray lines = new("effect/gust")
    {
        life = (0.9f, 1.4f), speed = (380, 520), scale = (0.7f, 1.2f), colorOverLife = appearance,
    };

    private readonly Spray country = Ambience.FindSpray(root.camera.ground.scenery.style.air);
    private WeatherParticles[] flurries = [];
    private int shownDirection = -1;

    protected override void Update(float elapsed)
    {
        var direction = root.battle.environment.wind.shownDirection;
        if (direction == shownDirection) return;
        shownDirection = direction;
        if (direction < 0)
        {
            foreach (var weatherParticles in flurries) weatherParticles.amount = 0;
            return;
        }
        foreach (var weatherParticles in flurries) weatherParticles.Destroy();
        var leaves = country with { life = (1.5f, 2.5f), speed = (420, 640), colorOverLife = appearance };
        flurries = [Blow(lines, direction, 16), Blow(leaves, direction, 90)];
    }

    private WeatherParticles Blow(Spray spray, int direction, int maximum)
    {
        var angle = 90 - direction * 45;
        var turned = spray with { direction = (angle - 5, angle + 5), angle = (angle, angle) };
        return Add(new WeatherParticles(root.camera, turned, maximum) { amount = 1 });
    }
}
