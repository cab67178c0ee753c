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
    private static readonly Color night = Color.Parse("#a9b3dc");
    private static readonly MapWeather[] ofSummer = [MapWeather.Clear, MapWeather.Rain, MapWeather.Rain | MapWeather.Lightning];
    private static readonly MapWeather[] ofWinter = [MapWeather.Clear, MapWeather.Snow, MapWeather.Snow | MapWeather.Blizzard];

    /// <summary>The land is painted once for each of them.</summary>
    private static readonly ConcurrentDictionary<(MapScenery, MapSeason, MapLight), MapScenery> dressed = new();

    public static MapWeather[] GetWeathers(MapSeason season) => season == MapSeason.Winter ? ofWinter : ofSummer;

    public static LocalizationKey GetTitle(MapWeather weather) => weather switch
    {
        MapWeather.Clear => "Weather|Clear",
        MapWeather.Rain => "Weather|Rain",
        MapWeather.Snow => "Weather|Snow",
        _ => weather.HasFlag(MapWeather.Lightning) ? "Weather|Thunderstorm" : "Weather|Blizzard",
    };

    /// <param name="map">That of one match or picture: all others keep their look.</param>
    public static MapData Dress(this MapData map, MapHeader header, BattleStartParameters look)
    {
        var usual = header.seasonConfig;
        if ((look.mapSeason, look.mapLight) != (usual.mapSeason, usual.mapLight) && map.frontObjectSource is MapScenery scenery)
            map.frontObjectSource = dressed.GetOrAdd((scenery, look.mapSeason, look.mapLight),
                _ => Dress(scenery, look.mapSeason != usual.mapSeason, look.mapLight));
        return map;
    }

    private static MapScenery Dress(MapScenery scenery, bool isOtherSeason, MapLight light)
    {
        var other = scenery.In(Dress(scenery.style, isOtherSeason, light));
        // where it is always cold it stays so
        other.regions = Array.ConvertAll(scenery.regions, region => new MapScenery.Region
        {
            points = region.points, width = region.width, style = Dress(region.style, isOtherSeason && !region.style.frozen, light),
        });
        return other;
    }

    private static GroundStyle Dress(GroundStyle usual, bool isOtherSeason, MapLight light)
        => InLight(isOtherSeason && usual.otherSeason is { } other ? other : usual, light);

    /// <summary>The same country by day or by night.</summary>
    public static GroundStyle InLight(GroundStyle usual, MapLight light)
    {
        var style = DataAsset.Instantiate(usual);
        style.light = light == MapLight.Night ? night : Color.white;
        return style;
    }
}
