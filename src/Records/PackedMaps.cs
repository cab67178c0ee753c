using System.Collections.Concurrent;
using VL2.Packs;

namespace VL2.Database;

/// <summary>Maps made by players, identified by the <see cref="MapPack.mark"/> of their packs.</summary>
public interface IPackedMaps
{
    /// <returns>Null if no map with this hash is known.</returns>
    MapHeader? Find(string mark);

    /// <summary>Reads a player's map and adds it.</summary>
    /// <exception cref="InvalidDataException">The map has an error, or there is no room for it.</exception>
    MapHeader Add(byte[] pack);
}

/// <summary>Keeps maps of players only as long as something else uses them, such as a room or a match.</summary>
/// <param name="check">Checks each pack before it is read, in addition to the reader's own checks.</param>
public sealed class PackedMapCache(MapPackReader reader, Action<MapPack>? check = null) : IPackedMaps
{
    private readonly ConcurrentDictionary<string, WeakReference<MapHeader>> known = [];

    public MapHeader? Find(string mark) => known.TryGetValue(mark, out var held) && held.TryGetTarget(out var map) ? map : null;

    /// <summary>The name of the record for a pack.</summary>
    public static string GetName(MapPack pack) => $"maps/{pack.mark}";

    public MapHeader Add(byte[] bytes)
    {
        var pack = MapPack.Read(bytes);
        if (Find(pack.mark) is { } found) return found;
        foreach (var (mark, held) in known)
            if (!held.TryGetTarget(out _)) known.TryRemove(new(mark, held));
        check?.Invoke(pack);
        var map = reader.Read(pack, GetName(pack));
        known[pack.mark] = new(map);
        return map;
    }
}
