using KX.Content.Data;
using KX.Engine;

namespace VL2.Database;

/// <summary>
/// The maps that players have made themselves, a file for each. Nobody else has looked at them yet, so they go through the same rules as the
/// game's: if anything is wrong with one, the game goes on without it.
/// </summary>
/// <param name="game">The game's own records, to which these maps refer.</param>
internal sealed class OwnMaps(RecordLoader game)
{
    private readonly HashSet<long> ids = [0, .. game.Origins.Keys.OfType<DatabaseItemBase>().Select(record => record.id)];
    private readonly HashSet<int> mapIds = [.. game.Origins.Keys.OfType<MapHeader>().Select(map => map.mapId)];

    public List<MapHeader> Read()
    {
        var folder = ContentFolder.OwnOf("data/maps");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json", new EnumerationOptions { IgnoreInaccessible = true }) : [];
        return [.. files.Order(StringComparer.Ordinal).Select(Read).OfType<MapHeader>()];
    }

    private MapHeader? Read(string file)
    {
        try
        {
            var name = $"maps/{Path.GetFileNameWithoutExtension(file)}";
            Check(name, file);
            return new RecordLoader(game, name, file).Find(name) as MapHeader;
        }
        catch (Exception error)
        {
            Log.Warning($"{file} is passed over: {error.Message}");
            return null;
        }
    }

    /// <summary>Reads the map for this alone, since all that is watched is kept.</summary>
    private void Check(string name, string file)
    {
        var values = new List<(object value, DataNode node)>();
        var loader = new RecordLoader(game, name, file, (value, node) => values.Add((value, node)));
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
