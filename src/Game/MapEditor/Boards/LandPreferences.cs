using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Boards;

/// <summary>What belongs to a whole map: its country, light and weather, and how one wins there.</summary>
internal sealed class LandPreferences(EditedMap edited, Buildings buildings)
{
    /// <summary>How many beacons a match about beacons needs: fewer would be taken by the first who comes.</summary>
    private const int FewestBeacons = 3;

    public static DatabaseMap.Country[] countries => DatabaseManager.GetSource(database => database.countries)!;

    private MapHeader header => edited.state.header;

    /// <summary>The country of the land, whatever the season.</summary>
    public int country => int.Max(0, Array.FindIndex(countries, country => FindLooks(country).Any(edited.state.scenery.style.IsLike)));

    public MapWeather[] weathers => LandLook.GetWeathers(header.seasonConfig.mapSeason);

    public void SetCountry(int index) => edited.Change((header, map) =>
    {
        var style = (GroundStyle)countries[index].style;
        SetStyle(header, map, style);
        SetSeason(header, style.frozen ? MapSeason.Winter : MapSeason.Summer);
    });

    public void SetSeason(MapSeason season) => edited.Change((header, map) =>
    {
        SetStyle(header, map, LandLook.In(FindUsual(edited.state.scenery.style), season));
        SetSeason(header, season);
    });

    public void SetLight(MapLight light) => edited.Change((header, map) =>
    {
        header.seasonConfig.mapLight = light;
        SetStyle(header, map, ((MapScenery)map.frontObjectSource!).style);
    });

    public void SetWeather(MapWeather weather) => edited.Change((header, _) => header.seasonConfig.mapWeather = weather);

    /// <summary>Whether one can win by these rules, too. They need beacons or a throne: the buildings in the middle become some.</summary>
    public void SetWay(ModType way, bool isOn)
    {
        if (isOn) edited.newestWay = way;
        var points = edited.state.map.pointsOnMap;
        var fromMiddle = Enumerable.Range(0, points.Count)
            .Where(i => points[i].startType is PointType.House or PointType.Tower or PointType.Smithy)
            .OrderBy(i => points[i].startOwner != null).ThenBy(i => points[i].position.sqrMagnitude).ToArray();
        edited.Change((header, map) =>
        {
            if (isOn) header.gameMode |= way;
            else Forbid(header, way);
            foreach (var building in fromMiddle)
            {
                if (!isOn || IsEnough(map, way)) return;
                foreach (var (twin, _) in buildings.FindAlike(building)) Mark(map.points.list[twin], way);
            }
        });
    }

    /// <summary>Leaves only the homes of the players on a plain.</summary>
    public void Empty() => edited.Change((header, map) =>
    {
        var land = (MapScenery)map.frontObjectSource!;
        map.frontObjectSource = new MapScenery { style = land.style, seed = land.seed, trees = land.trees };
        map.points.list = map.pointsOnMap.FindAll(point => point.startOwner != null);
        map.zones = new();
        map.routes = new();
        map.destructibleObjects = new();
        map.environment = new();
        map.bot = new();
        map.tutorial = new();
        foreach (var way in new[] { ModType.Domination, ModType.KingOfTheHill })
            if (!map.points.HasGoal(way)) Forbid(header, way);
    });

    /// <summary>In some way one has to win.</summary>
    private static void Forbid(MapHeader header, ModType way)
    {
        header.gameMode &= ~way;
        if (header.gameMode == 0) header.gameMode = ModType.Conquest;
    }

    private static bool IsEnough(MapData map, ModType way) => way switch
    {
        ModType.Domination => map.points.list.Count(point => point.isDominationPoint) >= FewestBeacons,
        _ => map.points.HasGoal(way),
    };

    private static void Mark(MapPointsModule.PointInfo point, ModType way)
    {
        if (way == ModType.Domination) point.isDominationPoint = true;
        else point.isKingOfTheHillPoint = true;
    }

    /// <summary>Weather that the other season doesn't have passes.</summary>
    private static void SetSeason(MapHeader header, MapSeason season)
    {
        header.seasonConfig.mapSeason = season;
        if (!LandLook.GetWeathers(season).Contains(header.seasonConfig.mapWeather)) header.seasonConfig.mapWeather = MapWeather.Clear;
    }

    /// <summary>Gives the land a style: by day that of the game, at night one of the map's own.</summary>
    private static void SetStyle(MapHeader header, MapData map, GroundStyle style)
    {
        var usual = FindUsual(style);
        var light = header.seasonConfig.mapLight;
        if (light == MapLight.Night || LandLook.IsAtNight(usual))
        {
            usual = LandLook.InLight(usual, light);
            usual.name = "";
        }
        ((MapScenery)map.frontObjectSource!).style = usual;
    }

    /// <summary>The style of the game by day that is like this one; the same style if it belongs to no country that there is to choose.</summary>
    private static GroundStyle FindUsual(GroundStyle style) => countries.SelectMany(FindLooks).FirstOrDefault(style.IsLike) ?? style;

    /// <summary>All looks of a country, one for each season.</summary>
    private static IEnumerable<GroundStyle> FindLooks(DatabaseMap.Country country)
        => new[] { (GroundStyle)country.style, ((GroundStyle)country.style).otherSeason }.OfType<GroundStyle>();
}
