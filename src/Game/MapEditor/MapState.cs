using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>
/// A map at one moment of its making. It is its text, from which all else is read; so whoever changes it gets another state, and this one stays.
/// </summary>
public sealed class MapState
{
    private readonly string name;

    private MapState(string name, string text)
    {
        (this.name, this.text) = (name, text);
        header = DatabaseManager.instance.mapFiles.Read(name, text);
        map = header.mapData!()!;
        (hasRoads, ground) = (map.routes.list.Exists(road => !road.isDone), DescribeGround(map));
        if (hasRoads) return;
        var build = header.mapData!;
        header.mapData = () => LayStraightRoads(build()!);
        map = LayStraightRoads(map);
    }

    /// <summary>Any map as a state.</summary>
    public static MapState Of(MapHeader map) => new(map.name, RecordWriter.Write(map));

    public string text { get; }

    /// <summary>To look at, and to play on.</summary>
    public MapHeader header { get; }

    /// <summary>To look at.</summary>
    public MapData map { get; }

    /// <summary>Otherwise they are straight until somebody has found better ones.</summary>
    public bool hasRoads { get; }

    public MapScenery scenery => (MapScenery)map.frontObjectSource!;

    /// <summary>All that the picture of the land depends on.</summary>
    private string ground { get; }

    /// <summary>It has become too large for a map, or there is no room on this machine. What was kept before is still there.</summary>
    public bool isRefused { get; private set; }

    /// <summary>Writes it into the player's folder. Any thread may do so.</summary>
    public void Keep()
    {
        try
        {
            OwnMaps.Save(header, hasRoads ? text : RecordWriter.Write(header));
            header.fault = DatabaseManager.instance.mapFiles.FindFault(header);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be kept: {error.Message}");
            isRefused = true;
        }
    }

    public MapState With(string text) => new MapState(name, text).TakeLandFrom(this);

    /// <summary>Another copy, of nothing but what its text says.</summary>
    public (MapHeader header, MapData map) Read()
    {
        var header = DatabaseManager.instance.mapFiles.Read(name, text);
        return (header, header.mapData!()!);
    }

    public MapState Change(Action<MapHeader, MapData> edit)
    {
        var (header, map) = Read();
        edit(header, map);
        header.mapData = () => map;
        return With(RecordWriter.Write(header));
    }

    /// <summary>Land that looks the same needn't be painted anew.</summary>
    private MapState TakeLandFrom(MapState other)
    {
        if (ground != other.ground) return this;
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

    private static string DescribeGround(MapData map) => string.Join('\n', map.points.list
        .Select(point => $"{point.position} {point.startType} {point.startLevel}")
        .Concat(new DataAsset?[] { map.frontObjectSource, map.zones, map.routes }.OfType<DataAsset>().Select(RecordWriter.Write)));
}
