using KX.Engine;
using VL2.Packs;

namespace VL2.Database;

/// <summary>The maps that players have made themselves, a file for each. If anything is wrong with one, the game goes on without it.</summary>
public sealed class OwnMaps(PackReader reader)
{
    /// <summary>Their numbers begin here, which the game never uses.</summary>
    public const int FirstNumber = 100_000;

    private static string folder => ContentFolder.OwnOf("data/maps");

    /// <summary>All that are sound: packs, and texts that somebody has written by hand.</summary>
    public List<MapHeader> Read()
    {
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*", new EnumerationOptions { IgnoreInaccessible = true }) : [];
        var texts = files.Where(file => Path.GetExtension(file) == ".json" && !files.Contains(Path.ChangeExtension(file, MapPack.Ending)));
        var maps = new List<MapHeader>();
        foreach (var file in files.Where(file => Path.GetExtension(file) == MapPack.Ending).Concat(texts).Order(StringComparer.Ordinal))
        {
            try
            {
                var map = ReadFile(file);
                if (maps.Exists(other => other.id == map.id || other.mapId == map.mapId))
                    throw new InvalidDataException("Its \"id\" or its \"mapId\" belongs to another record");
                maps.Add(map);
            }
            catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{file} is passed over: {error.Message}");
            }
        }
        return maps;
    }

    /// <summary>Reads a map from its text, as <see cref="RecordWriter"/> has written it. It can still have faults.</summary>
    public MapHeader Read(string name, string text) => reader.ReadUnfinished(new(text, OwnPictures.FindIn(text)), name);

    /// <summary>Puts the map into its file, whole or not at all.</summary>
    /// <exception cref="InvalidDataException">It is too large: its maker has to leave something out.</exception>
    public static void Save(MapHeader map, string text) => Save(map, new MapPack(text, OwnPictures.FindIn(text)));

    /// <summary>From the next start on it isn't there any more.</summary>
    public static void Delete(MapHeader map)
    {
        File.Delete(FileOf(map));
        File.Delete(Path.ChangeExtension(FileOf(map), ".json"));
    }

    /// <summary>Where the player finds it, to give it to others.</summary>
    public static string FileOf(MapHeader map) => Path.Combine(folder, Path.GetFileName(map.name) + MapPack.Ending);

    private static void Save(MapHeader map, MapPack pack)
    {
        Directory.CreateDirectory(folder);
        var file = FileOf(map);
        File.WriteAllBytes(file + ".new", pack.ToBytes());
        File.Move(file + ".new", file, overwrite: true);
    }

    private MapHeader ReadFile(string file)
    {
        if (new FileInfo(file).Length > MapPack.Longest) throw new InvalidDataException("It is too large");
        var pack = Path.GetExtension(file) == MapPack.Ending ? MapPack.Read(File.ReadAllBytes(file)) : new MapPack(File.ReadAllText(file), []);
        OwnPictures.Add(pack.pictures);
        return reader.Read(pack, $"maps/{Path.GetFileNameWithoutExtension(file)}");
    }
}
