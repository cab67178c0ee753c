using VL2.Packs;

namespace VL2.Database;

/// <summary>The maps that the player has made or was given, as the game finds them. <see cref="OwnMaps"/> has their files.</summary>
/// <param name="onChanged">Called after each change.</param>
public sealed class OwnMapList(OwnMaps files, Action onChanged)
{
    private readonly HashSet<int> takenNumbers = [];

    /// <summary>All maps by their numbers. Each change makes another table, since others may look through this one on their threads.</summary>
    private Dictionary<int, MapHeader> maps = files.Read().ToDictionary(map => map.mapId);

    public IReadOnlyCollection<MapHeader> all => maps.Values;

    /// <summary>Adds a map that the player has made, or another state of it, so that it is found from now on.</summary>
    public void Add(MapHeader map)
    {
        maps = new(maps) { [map.mapId] = map };
        onChanged();
    }

    /// <summary>Deletes a map that the player doesn't want any more.</summary>
    public void Delete(MapHeader map)
    {
        OwnMaps.Delete(map);
        maps = new(maps.Where(own => own.Key != map.mapId));
        onChanged();
    }

    /// <summary>Whether exactly this state of a map is among them.</summary>
    public bool Has(MapPack pack) => FindSame(pack) != null;

    /// <summary>Finds the map whose pack has this mark.</summary>
    public MapHeader? Find(string mark) => maps.Values.FirstOrDefault(map => map.pack?.mark == mark);

    /// <summary>Takes a number for a new map. Its maker may take a while to keep the map, so each number is given away only once.</summary>
    public int TakeNumber()
        => Enumerable.Range(OwnMaps.FirstNumber + 1, int.MaxValue - OwnMaps.FirstNumber - 1)
            .First(number => !maps.ContainsKey(number) && !OwnMaps.HasFile(number) && takenNumbers.Add(number));

    /// <summary>Keeps a map that somebody has given to the player. It takes the place of none of their own.</summary>
    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public MapHeader Keep(MapPack pack)
    {
        var map = ReadGiven(pack, TakeNumber());
        KeepGiven(map);
        return map;
    }

    /// <summary>Reads a map that was given to the player, which takes its time. It may be called on any thread.</summary>
    /// <param name="number">The map's new number, from <see cref="TakeNumber"/>.</param>
    public MapHeader ReadGiven(MapPack pack, int number) => FindSame(pack) ?? files.ReadGiven(pack, number);

    /// <param name="given">The map as <see cref="ReadGiven"/> has read it.</param>
    public void KeepGiven(MapHeader given)
    {
        if (maps.ContainsKey(given.mapId)) return;
        OwnMaps.Save(given, given.pack!);
        Add(given);
    }

    /// <summary>Finds the same state of a map, whatever its number is there.</summary>
    private MapHeader? FindSame(MapPack pack)
    {
        var mark = OwnMaps.Renumber(pack, 0).mark;
        return maps.Values.FirstOrDefault(own => own.pack != null && OwnMaps.Renumber(own.pack, 0).mark == mark);
    }
}
