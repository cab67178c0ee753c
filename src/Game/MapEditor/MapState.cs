using KX;
using KX.Engine;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>
/// A map at one moment of its making. It is its text, from which all else is read; so whoever changes it gets another state, and this one stays.
/// </summary>
public sealed class MapState
{
    private readonly string name;

    /// <summary>Describes all on which the picture of the land depends, but for the places of buildings, zones and roads.</summary>
    private readonly string look;
    private readonly Vector2[] places;

    /// <summary>Read ahead, for whoever changes the map next.</summary>
    private Copy? copy;

    private MapState(string name, string text)
    {
        (this.name, this.text) = (name, text);
        header = DatabaseManager.instance.mapFiles.Read(name, text);
        map = header.mapData!()!;
        hasRoads = map.routes.list.Exists(road => !road.isDone);
        look = DescribeLook(map);
        places = FindPlaces(map);
        if (hasRoads) return;
        var build = header.mapData!;
        header.mapData = () => LayStraightRoads(build()!);
        map = LayStraightRoads(map);
    }

    /// <summary>Any map as a state.</summary>
    public static MapState Of(MapHeader map) => new(map.name, RecordWriter.Write(map));

    public string text { get; }

    /// <summary>The record of the map, to look at and to play on.</summary>
    public MapHeader header { get; }

    /// <summary>The map itself, to look at.</summary>
    public MapData map { get; }

    /// <summary>Whether the roads were found. Otherwise they are straight.</summary>
    public bool hasRoads { get; }

    public MapScenery scenery => (MapScenery)map.frontObjectSource!;

    /// <inheritdoc cref="LandBarriers"/>
    internal SKPath barriers
    {
        get => field ??= LandBarriers.Find(map);
        private set;
    }

    /// <summary>
    /// Whether the map wasn't kept, because it has become too large or there is no room on this machine. What was kept before is still there.
    /// </summary>
    public bool isRefused { get; private set; }

    /// <summary>Writes the state into the player's folder. Any thread may do so.</summary>
    public void Keep()
    {
        try
        {
            var written = hasRoads ? text : RecordWriter.Write(header);
            header.fault = DatabaseManager.instance.mapFiles.FindFault(name, written);
            OwnMaps.Save(header, written);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be kept: {error.Message}");
            isRefused = true;
        }
    }

    public MapState With(string text) => new MapState(name, text).TakeLandFrom(this);

    /// <summary>A map to change. It belongs to whoever asks for it.</summary>
    public sealed record Copy(MapHeader header, MapData map);

    /// <summary>Reads another copy, of nothing but what the text says.</summary>
    public Copy Read()
    {
        var header = DatabaseManager.instance.mapFiles.Read(name, text);
        return new(header, header.mapData!()!);
    }

    /// <summary>Prepares the next change, so that it begins at once. Any thread may do so.</summary>
    public void ReadAhead() => (copy, barriers) = (Read(), LandBarriers.Find(map));

    public MapState Change(Action<MapHeader, MapData> edit)
    {
        var (header, map) = Interlocked.Exchange(ref copy, null) ?? Read();
        edit(header, map);
        header.mapData = () => map;
        return With(RecordWriter.Write(header));
    }

    /// <summary>Land that looks the same needn't be painted anew.</summary>
    private MapState TakeLandFrom(MapState other)
    {
        if (look != other.look || !places.SequenceEqual(other.places)) return this;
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

    private static MapData LayStraightRoads(MapData map)
    {
        var drawn = map.routes.list;
        map.routes.Setup(map.points.list);
        drawn.ForEach(map.routes.SetRawSplines);
        return map;
    }

    private static string DescribeLook(MapData map) => string.Join('\n', map.points.list.Select(point => $"{point.startType} {point.startLevel}")
        .Concat(map.zones.list.Select(zone => $"{zone.zoneType}"))
        .Append(map.frontObjectSource is { } land ? RecordWriter.Write(land) : ""));

    /// <summary>The places of buildings, zones and roads: to write them down, too, would take longer than all else.</summary>
    private static Vector2[] FindPlaces(MapData map) => [.. map.points.list.Select(point => point.position)
        .Concat(map.zones.list.SelectMany(zone => zone.points))
        .Concat(map.routes.list.SelectMany(road => road.points).Select(point => point.position))];
}
