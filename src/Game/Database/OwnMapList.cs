using VL2.Packs;

namespace VL2.Database;

/// <summary>The maps that the player has made or received. <see cref="OwnMaps"/> manages their files.</summary>
/// <param name="onChanged">Called after each change.</param>
public sealed class OwnMapList(OwnMaps files, Action onChanged)
{
    private readonly HashSet<int> reservedNumbers = [];

    /// <summary>All maps by their ids. Each change creates a new dictionary, because other threads may still be reading the old one.</summary>
    private Dictionary<int, MapHeader> maps = files.Read().ToDictionary(map => map.mapId);

    public IReadOnlyCollection<MapHeader> all => maps.Values;

    /// <summary>Adds a map, or replaces its earlier state.</summary>
    public void Add(MapHeader map)
    {
        maps = new(maps) { [map.mapId] = map };
        onChanged();
    }

    public void Delete(MapHeader map)
    {
        OwnMaps.Delete(map);
        maps = new(maps.Where(own => own.Key != map.mapId));
        onChanged();
    }

    /// <summary>Whether the list contains a map with the same content.</summary>
    public bool Has(MapPack pack) => FindSame(pack) != null;

    /// <summary>Finds the map whose pack has this hash.</summary>
    public MapHeader? Find(string mark) => maps.Values.FirstOrDefault(map => map.pack?.mark == mark);

    /// <summary>Reserves an id for a new map. The map may be saved much later, so each id is returned only once.</summary>
    public int ReserveNumber()
        => Enumerable.Range(OwnMaps.FirstNumber + 1, int.MaxValue - OwnMaps.FirstNumber - 1)
            .First(number => !maps.ContainsKey(number) && !OwnMaps.HasFile(number) && reservedNumbers.Add(number));

    /// <summary>Saves a map that the player has received, unless the player already has the same map.</summary>
    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public MapHeader Keep(MapPack pack)
    {
        var map = ReadReceived(pack, ReserveNumber());
        SaveReceived(map);
        return map;
    }

    /// <summary>Reads a map that the player has received, which can take a while. Can be called on any thread.</summary>
    /// <param name="number">The id for the map if the player doesn't have it yet, from <see cref="ReserveNumber"/>.</param>
    public MapHeader ReadReceived(MapPack pack, int number) => FindSame(pack) ?? files.ReadReceived(pack, number);

    /// <param name="given">The map as <see cref="ReadReceived"/> has read it.</param>
    public void SaveReceived(MapHeader given)
    {
        if (maps.ContainsKey(given.mapId)) return;
        OwnMaps.Save(given, given.pack!);
        Add(given);
    }

    /// <summary>Finds a map with the same content, whatever its id is.</summary>
    private MapHeader? FindSame(MapPack pack)
    {
        var mark = OwnMaps.Renumber(pack, 0).mark;
        return maps.Values.FirstOrDefault(own => own.pack != null && OwnMaps.Renumber(own.pack, 0).mark == mark);
    }
}
