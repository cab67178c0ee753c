using System.Text;
using System.Text.RegularExpressions;
using KX.Content;
using KX.Content.Data;
using VL2.Packs;

namespace VL2.Database;

/// <summary>
/// Makes maps of packs. Nobody else has looked at them yet, and anybody can have made them: so they go through the same rules as those of the
/// game, and through some more. Several threads may read at once.
/// </summary>
/// <param name="game">The game's own records, to which these maps refer.</param>
public sealed partial class PackReader(RecordLoader game, RecordRules rules)
{
    /// <summary>Zones and grass that lie over each other count each for itself. In the game they fill hardly a whole land.</summary>
    private const float MostCovered = 3;

    private readonly HashSet<long> ids = [0, .. game.Origins.Keys.OfType<DatabaseItemBase>().Select(record => record.id)];
    private readonly HashSet<int> mapIds = [.. game.Origins.Keys.OfType<MapHeader>().Select(map => map.mapId)];
    private readonly float largest = game.Origins.Keys.OfType<MapHeader>().Max(map => map.size.x * map.size.y);

    /// <param name="name">The record's, such as "maps/hills".</param>
    /// <exception cref="InvalidDataException">Something is wrong with it. The message says what, and on which line.</exception>
    public MapHeader Read(MapPack pack, string name)
    {
        var map = ReadOwn(pack, name);
        return map.fault == null ? map : throw new InvalidDataException(map.fault);
    }

    private string? FindFault(MapHeader map)
    {
        string? fault = null;
        foreach (var part in new DataAsset?[] { map, map.GetCachedData() }.OfType<DataAsset>())
            rules.Check(part, DataNode.nothing, (_, message) => fault ??= message, rule => rule.isForFinished);
        return fault;
    }

    /// <summary>The same for one that its maker may not have finished yet: then it says what is missing.</summary>
    /// <exception cref="InvalidDataException">Anything else is wrong with it.</exception>
    public MapHeader ReadOwn(MapPack pack, string name)
    {
        try
        {
            var text = GetText(pack);
            PackedText.Check(text);
            var fault = FindFault(Check(name, text));
            var map = ReadUnfinished(pack, name);
            map.fault = fault;
            return map;
        }
        catch (Exception error) when (error is not InvalidDataException) // whatever somebody has thought out
        {
            throw new InvalidDataException(error.Message, error);
        }
    }

    /// <summary>A map that is still being made can have faults.</summary>
    public MapHeader ReadUnfinished(MapPack pack, string name)
    {
        var map = new RecordLoader(game, name, GetText(pack), name).Find(name) as MapHeader
            ?? throw new InvalidDataException("It is no map");
        map.pack = pack;
        return ShareLand(map);
    }

    /// <inheritdoc cref="RecordLoader.ReadValue"/>
    public object ReadValue(string text, Type type) => game.ReadValue(text, type);

    /// <summary>Everybody reads its texts as they are: in those of the game, [words](library://12) lead somewhere.</summary>
    private static byte[] GetText(MapPack pack) => Encoding.ASCII.GetBytes(pack.text.Replace("](", "]\\u200b("));

    /// <summary>Reads the map for this alone, since all that is watched is kept.</summary>
    private MapHeader Check(string name, byte[] text)
    {
        var values = new List<(object value, DataNode node)>();
        var loader = new RecordLoader(game, name, text, name, (value, node) => values.Add((value, node)), fault => Fail(fault.line, fault.message));
        var map = loader.Find(name) as MapHeader;
        map?.OnLoad();
        foreach (var fault in loader.Faults) Fail(fault.line, fault.message);
        if (map == null) throw new InvalidDataException("It is no map");
        if (ids.Contains(map.id) || mapIds.Contains(map.mapId))
            throw new InvalidDataException("Its \"id\" or its \"mapId\" belongs to another record");
        CheckSize(map);
        foreach (var (value, node) in values)
            if (value is PictureId or SoundId && !PlainName().IsMatch(node.text)) Fail(node.line, $"{node} leads out of the game");
        var parts = values.Where(entry => entry.value is not DataAsset);
        foreach (var (value, node) in loader.Origins.Select(entry => ((object)entry.Key, entry.Value)).Concat(parts))
            rules.Check(value, node, (at, message) => Fail(at.line, message), rule => !rule.isForFinished && !rule.needsGame);
        return map;
    }

    private void CheckSize(MapHeader map)
    {
        if (!(map.size is { x: > 0, y: > 0 } size && size.x * size.y <= largest))
            throw new InvalidDataException("Its land is larger than any of the game");
        if (map.GetCachedData() is not { } data) return;
        var covered = data.zones.list.Select(zone => zone.points).Concat(data.environment.grass).Sum(GetExtent);
        if (!(covered <= MostCovered * largest)) throw new InvalidDataException("Its zones and its grass cover more than any land has");
    }

    private static float GetExtent(KX.Vector2[] corners) => corners.Length == 0 ? 0
        : (corners.Max(corner => corner.x) - corners.Min(corner => corner.x)) * (corners.Max(corner => corner.y) - corners.Min(corner => corner.y));

    /// <summary>
    /// What the land looks like stands in the map itself, which is built anew for each match and picture. It stays the same for all of them, so that
    /// it is painted only once.
    /// </summary>
    private static MapHeader ShareLand(MapHeader map)
    {
        if (map.mapData is not { } build || build()?.frontObjectSource is not { } land) return map;
        map.mapData = () =>
        {
            var data = build();
            data?.frontObjectSource = land;
            return data;
        };
        return map;
    }

    private static void Fail(int line, string message) => throw new InvalidDataException($"line {line}: {message}");

    /// <summary>One within the folders of the game.</summary>
    [GeneratedRegex(@"^([\w-]+(/[\w-]+)*)?$")]
    private static partial Regex PlainName();
}
