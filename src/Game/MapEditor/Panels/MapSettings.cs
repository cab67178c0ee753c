using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Panels;

/// <summary>The settings of the whole map: its country, season, light and weather, and its win modes.</summary>
internal sealed class MapSettings(EditedMap edited, Buildings buildings)
{
    /// <summary>The least number of beacons when the win mode Domination is turned on. If the map has fewer, more buildings become beacons.</summary>
    private const int MinBeacons = 3;

    public static DatabaseMap.LandStyle[] countries => DatabaseManager.GetSource(database => database.countries)!;

    private MapHeader header => edited.state.header;

    /// <summary>
    /// The index of the map's country in <see cref="countries"/>, whatever the season; -1 if the map has another landscape, which it got from one of
    /// the game's maps.
    /// </summary>
    public int country => Array.FindIndex(countries, landStyle => FindLooks(landStyle).Any(edited.state.scenery.style.IsLike));

    public MapWeather[] weathers => LandLook.GetWeathers(header.seasonConfig.mapSeason);

    public void SetCountry(int index) => edited.Change((header, map) =>
    {
        var style = (GroundStyle)countries[index].style;
        SetStyle(header, map, style);
        SetSeason(header, style.frozen ? MapSeason.Winter : MapSeason.Summer);
    });

    public void SetSeason(MapSeason season) => edited.Change((header, map) =>
    {
        SetStyle(header, map, LandLook.In(FindDaylight(edited.state.scenery.style), season));
        SetSeason(header, season);
    });

    public void SetLight(MapLight light) => edited.Change((header, map) =>
    {
        header.seasonConfig.mapLight = light;
        SetStyle(header, map, ((MapScenery)map.frontObjectSource!).style);
    });

    public void SetWeather(MapWeather weather) => edited.Change((header, _) => header.seasonConfig.mapWeather = weather);

    /// <summary>
    /// Turns a win mode on or off. If the map has too few beacons or no throne for it, suitable buildings become beacons or thrones.
    /// </summary>
    public void SetWinMode(ModType mode, bool isOn)
    {
        if (isOn) edited.lastWinMode = mode;
        var points = edited.state.map.pointsOnMap;
        var fromMiddle = Enumerable.Range(0, points.Count)
            .Where(i => points[i].startType is PointType.House or PointType.Tower or PointType.Smithy)
            .OrderBy(i => points[i].startOwner != null).ThenBy(i => points[i].position.sqrMagnitude).ToArray();
        edited.Change((header, map) =>
        {
            if (isOn) header.gameMode |= mode;
            else Forbid(header, mode);
            foreach (var building in fromMiddle)
            {
                if (!isOn || IsEnough(map, mode)) return;
                foreach (var (twin, _) in buildings.FindCopies(building)) Mark(map.points.list[twin], mode);
            }
        });
    }

    /// <summary>Removes everything from the map except the generated plants and the buildings that players own at the start.</summary>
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
        foreach (var mode in new[] { ModType.Domination, ModType.KingOfTheHill })
            if (!map.points.HasGoal(mode)) Forbid(header, mode);
    });

    /// <summary>Turns a win mode off. If none is left, turns on Conquest.</summary>
    private static void Forbid(MapHeader header, ModType mode)
    {
        header.gameMode &= ~mode;
        if (header.gameMode == 0) header.gameMode = ModType.Conquest;
    }

    private static bool IsEnough(MapData map, ModType mode) => mode switch
    {
        ModType.Domination => map.points.list.Count(point => point.isDominationPoint) >= MinBeacons,
        _ => map.points.HasGoal(mode),
    };

    private static void Mark(MapPointsModule.PointInfo point, ModType mode)
    {
        if (mode == ModType.Domination) point.isDominationPoint = true;
        else point.isKingOfTheHillPoint = true;
    }

    /// <summary>Sets the season. Weather that the new season doesn't have is reset.</summary>
    private static void SetSeason(MapHeader header, MapSeason season)
    {
        header.seasonConfig.mapSeason = season;
        if (!LandLook.GetWeathers(season).Contains(header.seasonConfig.mapWeather)) header.seasonConfig.mapWeather = MapWeather.Clear;
    }

    /// <summary>Sets the style of the landscape. At night, the map contains a darker copy of the style.</summary>
    private static void SetStyle(MapHeader header, MapData map, GroundStyle style)
    {
        var usual = FindDaylight(style);
        var light = header.seasonConfig.mapLight;
        if (light == MapLight.Night || LandLook.IsAtNight(usual))
        {
            usual = LandLook.InLight(usual, light);
            usual.name = "";
        }
        ((MapScenery)map.frontObjectSource!).style = usual;
    }

    /// <summary>Returns the game's daylight style that matches a style, or the style itself if it belongs to no selectable country.</summary>
    private static GroundStyle FindDaylight(GroundStyle style) => countries.SelectMany(FindLooks).FirstOrDefault(style.IsLike) ?? style;

    /// <summary>Returns the styles of a country for all seasons.</summary>
    private static IEnumerable<GroundStyle> FindLooks(DatabaseMap.LandStyle landStyle)
        => new[] { (GroundStyle)landStyle.style, ((GroundStyle)landStyle.style).otherSeason }.OfType<GroundStyle>();
}
