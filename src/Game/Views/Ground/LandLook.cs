using System.Collections.Concurrent;
using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;

namespace VL2.Views.Ground;

/// <summary>Shows the land of a map in the season and by the light that people have chosen for their match.</summary>
public static class LandLook
{
    private const MapWeather Thunderstorm = MapWeather.Rain | MapWeather.Lightning, Snowstorm = MapWeather.Snow | MapWeather.Blizzard;

    private static readonly Color night = Color.Parse("#a9b3dc");
    private static readonly MapWeather[] ofSummer = [MapWeather.Clear, MapWeather.Rain, Thunderstorm];
    private static readonly MapWeather[] ofWinter =
    [
        MapWeather.Clear, MapWeather.Snow, Snowstorm, MapWeather.Rain, Thunderstorm, MapWeather.Snow | Thunderstorm, Snowstorm | Thunderstorm,
    ];

    /// <summary>Lands in all looks that were asked for, each of which is painted once.</summary>
    private static readonly ConcurrentDictionary<(MapScenery, MapSeason, MapLight), MapScenery> dressed = new();

    public static MapWeather[] GetWeathers(MapSeason season) => season == MapSeason.Winter ? ofWinter : ofSummer;

    public static LocalizationKey GetTitle(MapWeather weather) => $"Weather|{GetName(weather)}";

    /// <summary>Says what any weather but a clear sky does. In winter there are neither fords nor grass for the rain.</summary>
    public static LocalizationKey GetText(MapWeather weather, MapSeason season)
        => weather == MapWeather.Rain && season == MapSeason.Winter ? "Weather|ColdRainText" : $"Weather|{GetName(weather)}Text";

    private static string GetName(MapWeather weather) => weather switch
    {
        MapWeather.Clear => "Clear",
        MapWeather.Rain => "Rain",
        MapWeather.Snow => "Snow",
        MapWeather.Snow | Thunderstorm => "SnowAndThunder",
        Snowstorm | Thunderstorm => "SnowstormAndThunder",
        _ => weather.HasFlag(MapWeather.Lightning) ? "Thunderstorm" : "Blizzard",
    };

    /// <param name="map">The map of one match or picture: all others keep their look.</param>
    public static MapData Dress(this MapData map, MapHeader header, BattleStartParameters look)
    {
        var usual = header.seasonConfig;
        if ((look.mapSeason, look.mapLight) != (usual.mapSeason, usual.mapLight) && map.frontObjectSource is MapScenery scenery)
            map.frontObjectSource = dressed.GetOrAdd((scenery, look.mapSeason, look.mapLight),
                _ => Dress(scenery, look.mapSeason == usual.mapSeason ? null : look.mapSeason, look.mapLight));
        return map;
    }

    /// <param name="season">The season of the land; without one it stays as it is.</param>
    private static MapScenery Dress(MapScenery scenery, MapSeason? season, MapLight light)
    {
        var other = scenery.In(InLight(In(scenery.style, season), light));
        // where it is always cold it stays so
        other.regions = Array.ConvertAll(scenery.regions, region => new MapScenery.Region
        {
            points = region.points, width = region.width, style = InLight(In(region.style, region.style.frozen ? null : season), light),
        });
        return other;
    }

    /// <summary>The same country in a season. Some, such as those below the ground, know none.</summary>
    public static GroundStyle In(GroundStyle usual, MapSeason? season)
    {
        var isInSeason = season == null || usual.frozen == (season == MapSeason.Winter);
        return isInSeason ? usual : usual.otherSeason ?? usual;
    }

    public static bool IsAtNight(GroundStyle style) => style.light == night;

    /// <summary>The same country by day or by night.</summary>
    public static GroundStyle InLight(GroundStyle usual, MapLight light)
    {
        var style = DataAsset.Instantiate(usual);
        style.light = light == MapLight.Night ? night : Color.white;
        return style;
    }
}
