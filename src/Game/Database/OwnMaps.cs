using System.Text;
using System.Text.RegularExpressions;
using KX.Engine;
using VL2.Packs;

namespace VL2.Database;

/// <summary>Reads and writes the files of the player's own maps.</summary>
public sealed partial class OwnMaps(MapPackReader reader)
{
    /// <summary>The player's own maps get ids above this number. Maps of the game have lower ids.</summary>
    public const int FirstNumber = 100_000;

    /// <summary>The files that couldn't be loaded.</summary>
    public List<DamagedMap> damaged { get; } = [];

    private static string folder => ContentFolder.OfPlayer("data/maps");

    /// <summary>Reads all maps in the player's folder, including unfinished ones. They are packs, or JSON files that were written by hand.</summary>
    public List<MapHeader> Read()
    {
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*", new EnumerationOptions { IgnoreInaccessible = true }) : [];
        var texts = files.Where(file => Path.GetExtension(file) == ".json" && !files.Contains(Path.ChangeExtension(file, MapPack.Ending)));
        var maps = new List<MapHeader>();
        foreach (var file in files.Where(file => Path.GetExtension(file) == MapPack.Ending).Concat(texts).Order(StringComparer.Ordinal))
        {
            try
            {
                var map = UntrustedWorkQueue.onMaps.Do(() => ReadFile(file)).GetAwaiter().GetResult();
                if (maps.Exists(other => other.id == map.id || other.mapId == map.mapId))
                    throw new InvalidDataException("Its \"id\" or its \"mapId\" belongs to another record");
                maps.Add(map);
            }
            catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                Log.Warning($"Ignored the map {file}: {error.Message}");
                damaged.Add(new(file));
            }
        }
        return maps;
    }

    /// <summary>Reads a map from the text of its record, without checking it for errors.</summary>
    public MapHeader Read(string name, string text) => reader.ReadUnchecked(new(text, CustomMapPictures.FindIn(text)), name);

    /// <summary>Reads a map from the text of its record, and checks that it is finished and has no errors.</summary>
    /// <exception cref="InvalidDataException">The map is faulty or unfinished.</exception>
    public MapHeader ReadValid(string name, string text) => reader.Read(new(text, []), name);

    /// <inheritdoc cref="RecordLoader.ReadValue"/>
    public object ReadValue(string text, Type type) => reader.ReadValue(text, type);

    /// <summary>Writes the map to its file, either completely or not at all.</summary>
    /// <exception cref="InvalidDataException">The map is too large. Its maker has to remove something.</exception>
    public static void Save(MapHeader map, string text)
    {
        var pack = new MapPack(text, CustomMapPictures.FindIn(text));
        Save(map, pack);
        map.pack = pack; // so that matches refer to the saved version
    }

    /// <summary>Returns the reason why a map that is about to be saved can't be played on; null if there is none.</summary>
    /// <exception cref="InvalidDataException">The game couldn't read the map again after saving it.</exception>
    public string? FindError(string name, string text) => reader.ReadDraft(new(text, []), name).error;

    /// <summary>Reads a map that comes from another player, and gives it a new id.</summary>
    /// <param name="number">The map's new id. The old id was chosen on another machine, and may be in use here.</param>
    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public MapHeader ReadReceived(MapPack pack, int number)
    {
        pack = Renumber(pack, number);
        var map = reader.Read(pack, GetName(number));
        if ((map.id, map.mapId) != (number, number)) throw new InvalidDataException("It has no \"id\" or no \"mapId\"");
        CustomMapPictures.Add(pack.pictures);
        return map;
    }

    /// <summary>
    /// Gives a map another id. Only the first "id" and the first "mapId" in the text are replaced, because later ones belong to parts of the map.
    /// </summary>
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

    /// <summary>Whether there is a file for a map's id, even if it can't be read.</summary>
    public static bool HasFile(int number) => File.Exists(FileOf(GetName(number)));

    /// <summary>The path of the map's file.</summary>
    public static string FileOf(MapHeader map) => FileOf(map.name);

    private static string FileOf(string name) => Path.Combine(folder, Path.GetFileName(name) + MapPack.Ending);

    internal static void Save(MapHeader map, MapPack pack)
    {
        Directory.CreateDirectory(folder);
        AtomicFile.Write(FileOf(map), pack.ToBytes());
    }

    /// <summary>Reads a file that isn't longer than the longest pack.</summary>
    /// <exception cref="InvalidDataException">The file is longer.</exception>
    internal static byte[] ReadBytes(string file) => AtomicFile.Read(file, MapPack.MaxBytes);

    private MapHeader ReadFile(string file)
    {
        var bytes = ReadBytes(file);
        var pack = Path.GetExtension(file) == MapPack.Ending ? MapPack.Read(bytes) : new MapPack(Encoding.UTF8.GetString(bytes), []);
        CustomMapPictures.Add(pack.pictures);
        return reader.ReadDraft(pack, $"maps/{Path.GetFileNameWithoutExtension(file)}");
    }

    [GeneratedRegex("""(?<="id": )\d+""")]
    private static partial Regex Id();

    [GeneratedRegex("""(?<="mapId": )\d+""")]
    private static partial Regex MapId();
}

/// <summary>A file in the folder of the player's own maps that couldn't be loaded. The log contains the reason.</summary>
public sealed record DamagedMap(string file)
{
    public string name => Path.GetFileName(file);
}
