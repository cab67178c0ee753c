using System.Collections.Concurrent;
using KX.Engine;
using VL2.Packs;

namespace VL2.Database;

/// <summary>Keeps players' maps for matches and replays, in the state in which they were played.</summary>
/// <param name="findOwn">Finds one of the player's own maps by its hash; null if there is none, for example because the map was changed.</param>
public sealed class MapPackStore(MapPackReader reader, Func<string, MapHeader?> findOwn) : IPackedMaps
{
    /// <summary>The maps that are kept in memory, by their hashes.</summary>
    private readonly ConcurrentDictionary<string, MapHeader> known = [];

    /// <summary>The maps that are kept in memory.</summary>
    public IEnumerable<MapHeader> inUse => known.Values;

    /// <summary>How many more bytes of memory the maps from servers can take. Without a limit, a server could send new ones endlessly.</summary>
    public long room { get; set; } = 256 << 20;

    private static string folder => Path.Combine(DataFolder.Path, "Packs");

    public MapHeader? Find(string mark)
    {
        if (known.TryGetValue(mark, out var map) || (map = findOwn(mark)) != null) return map;
        if (!MapPack.IsHash(mark) || !File.Exists(FileOf(mark))) return null;
        try
        {
            var pack = MapPack.Read(File.ReadAllBytes(FileOf(mark)));
            return pack.mark == mark ? Read(pack) : null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Ignored the map {FileOf(mark)}: {error.Message}");
            return null;
        }
    }

    /// <summary>Keeps a map in memory, so that matches can find it.</summary>
    public void Remember(MapHeader map)
    {
        if (map.pack is { } pack) known.TryAdd(pack.mark, map);
    }

    /// <summary>Removes maps from memory. Maps that are saved on disk are read again when they are needed.</summary>
    /// <returns>How many were removed.</returns>
    public int Unload(Func<MapHeader, bool> isMeant) => known.Values.Where(isMeant).Count(map => known.TryRemove(map.pack!.mark, out _));

    /// <summary>Reads a map and keeps it in memory, without saving it.</summary>
    /// <exception cref="InvalidDataException">Something is wrong with the map, or there is no room for it.</exception>
    public MapHeader Add(byte[] bytes)
    {
        var pack = MapPack.Read(bytes);
        if (known.TryGetValue(pack.mark, out var same)) return same;
        if (pack.size > room) throw new InvalidDataException("The game has loaded too many other maps since its start. Restart it");
        room -= pack.size; // the map's pictures stay in memory even if the map can't be read
        return Read(pack);
    }

    /// <summary>Adds a map that a server has sent.</summary>
    /// <param name="text">The pack in Base64.</param>
    /// <returns>Null if the map can't be used.</returns>
    public MapHeader? Take(string text)
    {
        try
        {
            return Add(Convert.FromBase64String(text));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            Log.Warning($"The map that the server has sent can't be used: {error.Message}");
            return null;
        }
    }

    /// <summary>Saves a pack to disk, so that it is still there after the next start.</summary>
    public static void Keep(MapPack pack)
    {
        if (File.Exists(FileOf(pack.mark))) return;
        Directory.CreateDirectory(folder);
        AtomicFile.Write(FileOf(pack.mark), pack.ToBytes());
    }

    /// <summary>Deletes all saved packs, except for those with one of these hashes, and those that are in memory.</summary>
    public void KeepOnly(Func<IEnumerable<string?>> findMarks)
    {
        if (!Directory.Exists(folder) || Directory.GetFiles(folder) is not { Length: > 0 } files) return;
        var marks = findMarks().Concat(known.Keys).ToHashSet();
        foreach (var file in files)
            if (!marks.Contains(Path.GetFileName(file).Split('.')[0])) File.Delete(file); // a file that is just being written has two extensions
    }

    private MapHeader Read(MapPack pack)
    {
        CustomMapPictures.Add(pack.pictures);
        return known.GetOrAdd(pack.mark, reader.Read(pack, $"maps/{pack.mark}"));
    }

    private static string FileOf(string mark) => Path.Combine(folder, mark + MapPack.Ending);
}
