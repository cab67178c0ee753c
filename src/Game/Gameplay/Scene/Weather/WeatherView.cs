using Stage.Scene;
using VL2.Database.Map;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>The weather of a match as it is seen and heard. Of what its map doesn't have there is nothing here, but for the wind.</summary>
public sealed class WeatherView : Node
{
    public WeatherView(GameplayComponent root)
    {
        var (weather, season) = (root.battle.setup.startParameters.mapWeather, root.battle.setup.startParameters.mapSeason);
        Add(new Gusts(root)); // skills can call a wind anywhere
        if (root.battle.battleRoyal != null) root.layers.fog.Add<Node>(root.camera.ground.scenery.sea ? new Tide(root) : new CreepingFog(root));
        if (weather.HasFlag(MapWeather.Lightning)) Add(new Thunderstorm(root));
        if (weather.HasFlag(MapWeather.Rain)) Add(new Rain(root));
        if (weather.HasFlag(MapWeather.Snow) && season == MapSeason.Winter) Add(new Snowfall(root));
        if (weather.HasFlag(MapWeather.Blizzard)) Add(new Blizzard(root));
    }
}
