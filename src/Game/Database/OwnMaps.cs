using System.Text;
using KX.Content.Data;
using KX.Engine;
using VL2.Packs;

namespace VL2.Database;

/// <summary>
/// The maps that players have made themselves, a file for each. Nobody else has looked at them yet, so they go through the same rules as the
/// game's: if anything is wrong with one, the game goes on without it.
/// </summary>
/// <param name="game">The game's own records, to which these maps refer.</param>
public sealed class OwnMaps(RecordLoader game)
{
    /// <summary>Their numbers begin here, which the game never uses.</summary>
    public const int FirstNumber = 100_000;

    private readonly HashSet<long> ids = [0, .. game.Origins.Keys.OfType<DatabaseItemBase>().Select(record => record.id)];
    private readonly HashSet<int> mapIds = [.. game.Origins.Keys.OfType<MapHeader>().Select(map => map.mapId)];

    private static string folder => ContentFolder.OwnOf("data/maps");

    /// <summary>All that are sound: packs, and texts that somebody has written by hand.</summary>
    public List<MapHeader> Read()
    {
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*", new EnumerationOptions { IgnoreInaccessible = true }) : [];
        var texts = files.Where(file => Path.GetExtension(file) == ".json" && !files.Contains(Path.ChangeExtension(file, MapPack.Ending)));
        return [.. files.Where(file => Path.GetExtension(file) == MapPack.Ending).Concat(texts).Order(StringComparer.Ordinal)
            .Select(ReadFile).OfType<MapHeader>()];
    }

    /// <summary>Reads a map from its text, as <see cref="RecordWriter"/> has written it.</summary>
    public MapHeader Read(string name, string text) => Read(name, new MapPack(text, OwnPictures.FindIn(text)), name);

    /// <summary>Puts the map into its file, whole or not at all.</summary>
    /// <exception cref="InvalidDataException">It is too large: its maker has to leave something out.</exception>
    public static void Save(MapHeader map, string text)
    {
        Directory.CreateDirectory(folder);
        var file = FileOf(map);
        File.WriteAllBytes(file + ".new", new MapPack(text, OwnPictures.FindIn(text)).ToBytes());
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>From the next start on it isn't there any more.</summary>
    public static void Delete(MapHeader map)
    {
        File.Delete(FileOf(map));
        File.Delete(Path.ChangeExtension(FileOf(map), ".json"));
    }

    /// <summary>Where the player finds it, to give it to others.</summary>
    public static string FileOf(MapHeader map) => Path.Combine(folder, Path.GetFileName(map.name) + MapPack.Ending);

    private MapHeader? ReadFile(string file)
    {
        try
        {
            var name = $"maps/{Path.GetFileNameWithoutExtension(file)}";
            var pack = Path.GetExtension(file) == MapPack.Ending ? MapPack.Read(ReadBytes(file)) : new MapPack(File.ReadAllText(file), []);
            Check(name, pack, file);
            return Read(name, pack, file);
        }
        catch (Exception error)
        {
            Log.Warning($"{file} is passed over: {error.Message}");
            return null;
        }
    }

    /// <summary>Not more of them than a pack can have.</summary>
    private static byte[] ReadBytes(string file)
        => new FileInfo(file).Length <= MapPack.Longest ? File.ReadAllBytes(file) : throw new InvalidDataException("It is too large");

    private MapHeader Read(string name, MapPack pack, string place)
    {
        var map = new RecordLoader(game, name, Encoding.ASCII.GetBytes(pack.text), place).Find(name) as MapHeader
            ?? throw new InvalidDataException("It is no map");
        OwnPictures.Add(pack.pictures);
        map.pack = pack;
        return ShareLand(map);
    }

    /// <summary>
    /// What the land looks like stands in the map itself, which is built anew for each match and picture. It stays the same for all of them, so that it
    /// is painted only once.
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

    /// <summary>Reads the map for this alone, since all that is watched is kept.</summary>
    private void Check(string name, MapPack pack, string file)
    {
        var values = new List<(object value, DataNode node)>();
        var loader = new RecordLoader(game, name, Encoding.ASCII.GetBytes(pack.text), file, (value, node) => values.Add((value, node)));
        var map = loader.Find(name) as MapHeader;
        map?.OnLoad();
        foreach (var fault in loader.Faults) Fail(fault.line, fault.message);
        if (map == null) throw new InvalidDataException("It is no map");
        var parts = values.Where(entry => entry.value is not DataAsset);
        foreach (var (value, node) in loader.Origins.Select(entry => ((object)entry.Key, entry.Value)).Concat(parts))
            RecordRule.CheckAll(value, node, (at, message) => Fail(at.line, message));
        if (!ids.Add(map.id) || !mapIds.Add(map.mapId)) throw new InvalidDataException("Its \"id\" or its \"mapId\" belongs to another record");
    }

    private static void Fail(int line, string message) => throw new InvalidDataException($"line {line}: {message}");
}
