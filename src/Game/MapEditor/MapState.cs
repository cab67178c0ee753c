using KX;
using KX.Engine;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>An edited map at one moment, which is read from its text. Each change of the map creates a new state.</summary>
public sealed class MapState
{
    private readonly string name;

    /// <summary>
    /// The landscape and the types of all buildings and zones, as a text. If it differs between two states, the land is painted again.
    /// </summary>
    private readonly string look;
    private readonly Vector2[] positions;

    /// <summary>A copy that was prepared for the next change.</summary>
    private Copy? copy;

    private MapState(string name, string text)
    {
        (this.name, this.text) = (name, text);
        header = DatabaseManager.instance.mapFiles.Read(name, text);
        map = header.mapData!()!;
        hasRoads = map.routes.list.Exists(road => !road.isDone);
        look = DescribeLook(map);
        positions = FindPlaces(map);
        if (hasRoads) return;
        var build = header.mapData!;
        header.mapData = () => AddStraightRoads(build()!);
        map = AddStraightRoads(map);
    }

    /// <summary>Creates a state from any map.</summary>
    public static MapState Of(MapHeader map) => new(map.name, RecordWriter.Write(map));

    public string text { get; }

    /// <summary>The map's record. Don't change it, because matches use it, too.</summary>
    public MapHeader header { get; }

    /// <summary>The map's data. Read only.</summary>
    public MapData map { get; }

    /// <summary>Whether the map has computed roads. If not, straight lines take their place.</summary>
    public bool hasRoads { get; }

    public MapScenery scenery => (MapScenery)map.frontObjectSource!;

    /// <inheritdoc cref="LandBarriers"/>
    internal SKPath barriers
    {
        get => field ??= LandBarriers.Find(map);
        private set;
    }

    /// <summary>Whether saving this state has failed, for example because the disk is full.</summary>
    public bool hasSaveFailed { get; private set; }

    /// <summary>Saves the state in the player's map folder. Thread-safe.</summary>
    public void Keep()
    {
        try
        {
            var written = hasRoads ? text : RecordWriter.Write(header);
            header.error = DatabaseManager.instance.mapFiles.FindError(name, written);
            OwnMaps.Save(header, written);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The map {name} can't be saved: {error.Message}");
            hasSaveFailed = true;
        }
    }

    public MapState With(string text) => new MapState(name, text).TakeLandFrom(this);

    /// <summary>A copy of the map to be changed by the caller.</summary>
    public sealed record Copy(MapHeader header, MapData map);

    /// <summary>Reads a new copy of the map from its text.</summary>
    public Copy Read()
    {
        var header = DatabaseManager.instance.mapFiles.Read(name, text);
        return new(header, header.mapData!()!);
    }

    /// <summary>Prepares the next change, so that it starts without delay. Thread-safe.</summary>
    public void PrepareChange() => (copy, barriers) = (Read(), LandBarriers.Find(map));

    public MapState Change(Action<MapHeader, MapData> edit)
    {
        var (header, map) = Interlocked.Exchange(ref copy, null) ?? Read();
        edit(header, map);
        header.mapData = () => map;
        return With(RecordWriter.Write(header));
    }

    /// <summary>Reuses the landscape of another state if both states look the same, so that it needn't be painted again.</summary>
    private MapState TakeLandFrom(MapState other)
    {
        if (look != other.look || !positions.SequenceEqual(other.positions)) return this;
        var (build, land) = (header.mapData!, other.map.frontObjectSource);
        header.mapData = () =>
        {
            var map = build()!;
            map.frontObjectSource = land;
            return map;
        };
        map.frontObjectSource = land;
        return this;
    }

    private static MapData AddStraightRoads(MapData map)
    {
        var drawn = map.routes.list;
        map.routes.Setup(map.points.list);
        drawn.ForEach(map.routes.SetRawSplines);
        return map;
    }

    private static string DescribeLook(MapData map) => string.Join('\n', map.points.list.Select(point => $"{point.startType} {point.startLevel}")
        .Concat(map.zones.list.Select(zone => $"{zone.zoneType}"))
        .Append(map.frontObjectSource is { } land ? RecordWriter.Write(land) : ""));

    /// <summary>
    /// Returns the places of buildings, zones and roads. Comparing them directly is much faster than including them in <c>look</c>.
    /// </summary>
    private static Vector2[] FindPlaces(MapData map) => [.. map.points.list.Select(point => point.position)
        .Concat(map.zones.list.SelectMany(zone => zone.points))
        .Concat(map.routes.list.SelectMany(road => road.points).Select(point => point.position))];
}
