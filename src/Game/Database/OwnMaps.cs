using System.Text;
using System.Text.RegularExpressions;
using KX.Engine;
using VL2.Packs;

namespace VL2.Database;

/// <summary>The maps that players have made themselves, a file for each. If one is damaged, the game goes on without it, and says so.</summary>
public sealed partial class OwnMaps(PackReader reader)
{
    /// <summary>The first number of players' own maps. Maps of the game never have numbers from here on.</summary>
    public const int FirstNumber = 100_000;

    /// <summary>The maps that nobody can play on or change.</summary>
    public List<DamagedMap> damaged { get; } = [];

    private static string folder => ContentFolder.OwnOf("data/maps");

    /// <summary>Reads all maps that can be shown: packs, and texts that somebody has written by hand. Some may still have to be finished.</summary>
    public List<MapHeader> Read()
    {
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*", new EnumerationOptions { IgnoreInaccessible = true }) : [];
        var texts = files.Where(file => Path.GetExtension(file) == ".json" && !files.Contains(Path.ChangeExtension(file, MapPack.Ending)));
        var maps = new List<MapHeader>();
        foreach (var file in files.Where(file => Path.GetExtension(file) == MapPack.Ending).Concat(texts).Order(StringComparer.Ordinal))
        {
            try
            {
                var map = LimitedWork.onMaps.Do(() => ReadFile(file)).GetAwaiter().GetResult();
                if (maps.Exists(other => other.id == map.id || other.mapId == map.mapId))
                    throw new InvalidDataException("Its \"id\" or its \"mapId\" belongs to another record");
                maps.Add(map);
            }
            catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{file} is passed over: {error.Message}");
                damaged.Add(new(file));
            }
        }
        return maps;
    }

    /// <summary>Reads a map from its text, as <see cref="RecordWriter"/> has written it. It can still have faults.</summary>
    public MapHeader Read(string name, string text) => reader.ReadUnfinished(new(text, OwnPictures.FindIn(text)), name);

    /// <summary>Reads a map that has to be without any fault.</summary>
    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public MapHeader ReadSound(string name, string text) => reader.Read(new(text, []), name);

    /// <inheritdoc cref="RecordLoader.ReadValue"/>
    public object ReadValue(string text, Type type) => reader.ReadValue(text, type);

    /// <summary>Puts the map into its file, whole or not at all.</summary>
    /// <exception cref="InvalidDataException">The map is too large: its maker has to leave something out.</exception>
    public static void Save(MapHeader map, string text)
    {
        var pack = new MapPack(text, OwnPictures.FindIn(text));
        Save(map, pack);
        map.pack = pack; // matches name what is kept
    }

    /// <summary>Says what keeps people from playing on a map that is about to be saved; null if nothing does.</summary>
    /// <exception cref="InvalidDataException">The game wouldn't read the map any more.</exception>
    public string? FindFault(string name, string text) => reader.ReadOwn(new(text, []), name).fault;

    /// <summary>Reads a map that comes from somebody else.</summary>
    /// <param name="number">The map's new number. The old one belongs to whoever has made the map, and can be that of another map here.</param>
    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public MapHeader ReadGiven(MapPack pack, int number)
    {
        pack = Renumber(pack, number);
        var map = reader.Read(pack, GetName(number));
        if ((map.id, map.mapId) != (number, number)) throw new InvalidDataException("It has no \"id\" or no \"mapId\"");
        OwnPictures.Add(pack.pictures);
        return map;
    }

    /// <summary>Gives a map another number. In its text the map's own number stands before all that belongs to its parts.</summary>
    public static MapPack Renumber(MapPack pack, int number)
        => new(MapId().Replace(Id().Replace(pack.text, $"{number}", 1), $"{number}", 1), pack.pictures);

    public static void Delete(MapHeader map)
    {
        File.Delete(FileOf(map));
        File.Delete(Path.ChangeExtension(FileOf(map), ".json"));
    }

    public void Delete(DamagedMap map)
    {
        File.Delete(map.file);
        damaged.Remove(map);
    }

    public static string GetName(int number) => $"maps/own-{number}";

    /// <summary>Whether there is a file for a map's number, even if nobody can read it.</summary>
    public static bool HasFile(int number) => File.Exists(FileOf(GetName(number)));

    /// <summary>The file where the player finds a map, to give it to others.</summary>
    public static string FileOf(MapHeader map) => FileOf(map.name);

    private static string FileOf(string name) => Path.Combine(folder, Path.GetFileName(name) + MapPack.Ending);

    internal static void Save(MapHeader map, MapPack pack)
    {
        Directory.CreateDirectory(folder);
        SafeFile.Write(FileOf(map), pack.ToBytes());
    }

    /// <summary>Reads a file, up to the length of the longest pack.</summary>
    /// <exception cref="InvalidDataException">The file is longer.</exception>
    internal static byte[] ReadBytes(string file) => SafeFile.Read(file, MapPack.Longest);

    private MapHeader ReadFile(string file)
    {
        var bytes = ReadBytes(file);
        var pack = Path.GetExtension(file) == MapPack.Ending ? MapPack.Read(bytes) : new MapPack(Encoding.UTF8.GetString(bytes), []);
        OwnPictures.Add(pack.pictures);
        return reader.ReadOwn(pack, $"maps/{Path.GetFileNameWithoutExtension(file)}");
    }

    [GeneratedRegex("""(?<="id": )\d+""")]
    private static partial Regex Id();

    [GeneratedRegex("""(?<="mapId": )\d+""")]
    private static partial Regex MapId();
}

/// <summary>A file among the player's own maps of which the game can make none. The log says why.</summary>
public sealed record DamagedMap(string file)
{
    public string name => Path.GetFileName(file);
}
