using System.Collections.Concurrent;
using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;

namespace VL2.Views.Ground;

/// <summary>Changes the land of a map to the season and light that the players have chosen for their match.</summary>
public static class LandLook
{
    private const MapWeather Thunderstorm = MapWeather.Rain | MapWeather.Lightning, Snowstorm = MapWeather.Snow | MapWeather.Blizzard;

    private static readonly Color night = Color.Parse("#a9b3dc");
    private static readonly MapWeather[] ofSummer = [MapWeather.Clear, MapWeather.Rain, Thunderstorm];
    private static readonly MapWeather[] ofWinter =
    [
        MapWeather.Clear, MapWeather.Snow, Snowstorm, MapWeather.Rain, Thunderstorm, MapWeather.Snow | Thunderstorm, Snowstorm | Thunderstorm,
    ];

    /// <summary>The sceneries that were changed to another season or light. They are cached, so that their painted ground can be reused.</summary>
    private static readonly ConcurrentDictionary<(MapScenery, MapSeason, MapLight), MapScenery> dressed = new();

    public static MapWeather[] GetWeathers(MapSeason season) => season == MapSeason.Winter ? ofWinter : ofSummer;

    public static LocalizationKey GetTitle(MapWeather weather) => $"Weather|{GetName(weather)}";

    /// <summary>Returns the text about the effects of any weather except a clear sky.</summary>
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

    /// <param name="map">The map to change. It has to be an instance that only one match or picture uses.</param>
    public static MapData ApplySeasonAndLight(this MapData map, MapHeader header, BattleStartParameters look)
    {
        var usual = header.seasonConfig;
        if ((look.mapSeason, look.mapLight) != (usual.mapSeason, usual.mapLight) && map.frontObjectSource is MapScenery scenery)
            map.frontObjectSource = dressed.GetOrAdd((scenery, look.mapSeason, look.mapLight),
                _ => ApplySeasonAndLight(scenery, look.mapSeason == usual.mapSeason ? null : look.mapSeason, look.mapLight));
        return map;
    }

    /// <param name="season">The season of the land; null to keep it.</param>
    private static MapScenery ApplySeasonAndLight(MapScenery scenery, MapSeason? season, MapLight light)
    {
        var other = scenery.In(InLight(In(scenery.style, season), light));
        // frozen regions stay frozen in every season
        other.regions = Array.ConvertAll(scenery.regions, region => new MapScenery.Region
        {
            points = region.points, width = region.width, style = InLight(In(region.style, region.style.frozen ? null : season), light),
        });
        return other;
    }

    /// <summary>Returns the style for a season. Some landscapes, such as those below the ground, have only one style for all seasons.</summary>
    public static GroundStyle In(GroundStyle usual, MapSeason? season)
    {
        var isInSeason = season == null || usual.frozen == (season == MapSeason.Winter);
        return isInSeason ? usual : usual.otherSeason ?? usual;
    }

    public static bool IsAtNight(GroundStyle style) => style.light == night;

    /// <summary>The style by day or at night.</summary>
    public static GroundStyle InLight(GroundStyle usual, MapLight light)
    {
        var style = DataAsset.Instantiate(usual);
        style.light = light == MapLight.Night ? night : Color.white;
        return style;
    }
}
