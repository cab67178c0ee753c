using System.Collections;
using System.Diagnostics;
using KX;
using KX.Content;
using KX.Engine;
using VL2.Managers;
using VL2.Packs;

namespace VL2.Database.Managers;

/// <summary>Reads the game's data at the start and finds records in it. All of it stays in memory, only maps are built for their battle.</summary>
public sealed class DatabaseManager : BaseManager<DatabaseManager>
{
    /// <summary>All classes of records that data files can name.</summary>
    public static readonly RecordClasses classes = new(typeof(DataAsset).Assembly, typeof(DatabaseMap).Assembly);

    public static readonly RecordRules rules = new(typeof(RecordRule).Assembly, typeof(DatabaseMap).Assembly);

    private RecordIndex? index;
    private DatabaseMap? database;

    /// <summary>All records in the files of the game.</summary>
    private List<DatabaseItemBase> records = [];
    private Dictionary<int, MapHeader> ownMaps = [];
    private readonly HashSet<int> takenNumbers = [];

    /// <summary>Reads and keeps the maps that players have made themselves.</summary>
    public OwnMaps mapFiles { get; private set; } = null!;

    /// <summary>The maps of players as they were when somebody has played on them.</summary>
    public PackShelf packs { get; private set; } = null!;

    /// <summary>Makes matches on this machine from the records.</summary>
    public MatchRecords matches { get; private set; } = new(new RecordIndex([]));

    /// <summary>Makes matches with others: for them each machine must find the same records.</summary>
    public MatchRecords sharedMatches { get; private set; } = new(new RecordIndex([]));

    public override LocalizationKey GetCaption() => "Managers|DatabaseManager";

    /// <summary>Reads the data on another thread. Meanwhile the player can sign in.</summary>
    public override IEnumerator Initialize(Action? callback)
    {
        yield return new AsyncRequestOperation(Task.Run(() => Load(ContentFolder.Of("data")))).WaitActive();
        callback?.Invoke();
    }

    /// <summary>Reads the data for tools and tests, which don't go through the start of the game.</summary>
    public static void LoadIfNeeded()
    {
        Register(false);
        if (instance.database == null) instance.Load(ContentFolder.Of("data"));
    }

    /// <summary>
    /// Reads all files of a folder. Faults are logged and leave out as little as possible; without the root record the game can't go on.
    /// </summary>
    public void Load(string folder)
    {
        var watch = Stopwatch.StartNew();
        var loader = new RecordLoader(folder, classes, server: ServerContent.inGame);
        foreach (var fault in loader.Faults) Log.Error(fault.ToString());
        database = loader.Find("database") as DatabaseMap
            ?? throw new InvalidDataException($"Database not found! There is no sound database.json in {folder}");
        records = [.. loader.Origins.Keys.OfType<DatabaseItemBase>()];
        var reader = new PackReader(loader, rules);
        (mapFiles, packs) = (new(reader), new(reader, mark => ownMaps.Values.FirstOrDefault(map => map.pack?.mark == mark)));
        ownMaps = mapFiles.Read().ToDictionary(map => map.mapId);
        SortRecords();
        sharedMatches = new MatchRecords(new RecordIndex(records, isForEverybody: true), packs: packs);
        Log.Info($"[ DB ] Load {loader.Origins.Count} records in {watch.ElapsedMilliseconds}ms");
    }

    /// <summary>Adds a map that the player has made, or another state of it, so that it is found from now on.</summary>
    public void Add(MapHeader map)
    {
        ownMaps = new(ownMaps) { [map.mapId] = map }; // others may look through them on their threads
        SortRecords();
    }

    /// <summary>Deletes a map that the player doesn't want any more.</summary>
    public void Delete(MapHeader map)
    {
        OwnMaps.Delete(map);
        ownMaps = new(ownMaps.Where(own => own.Key != map.mapId));
        SortRecords();
    }

    /// <summary>Whether exactly this state of a map lies among the player's own.</summary>
    public bool HasOwn(MapPack pack) => FindOwn(pack) != null;

    /// <summary>
    /// Takes a number for a new map of the player. Its maker may take a while to keep the map, so each number is given away only once.
    /// </summary>
    public int TakeNumber()
        => Enumerable.Range(OwnMaps.FirstNumber + 1, int.MaxValue - OwnMaps.FirstNumber - 1)
            .First(number => !ownMaps.ContainsKey(number) && !OwnMaps.HasFile(number) && takenNumbers.Add(number));

    /// <summary>
    /// Keeps a map that somebody has given to the player. It lies among their own from now on, and takes the place of none of them.
    /// </summary>
    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public MapHeader Keep(MapPack pack)
    {
        var map = ReadGiven(pack, TakeNumber());
        KeepGiven(map);
        return map;
    }

    /// <summary>Reads a map that was given to the player, which takes its time. It may be called on any thread.</summary>
    /// <param name="number">The map's new number, from <see cref="TakeNumber"/>.</param>
    public MapHeader ReadGiven(MapPack pack, int number) => FindOwn(pack) ?? mapFiles.ReadGiven(pack, number);

    /// <param name="given">The map as <see cref="ReadGiven"/> has read it.</param>
    public void KeepGiven(MapHeader given)
    {
        if (ownMaps.ContainsKey(given.mapId)) return;
        OwnMaps.Save(given, given.pack!);
        Add(given);
    }

    private MapHeader? FindOwn(MapPack pack)
    {
        var mark = OwnMaps.Renumber(pack, 0).mark;
        return ownMaps.Values.FirstOrDefault(own => own.pack != null && OwnMaps.Renumber(own.pack, 0).mark == mark);
    }

    private void SortRecords()
    {
        index = new RecordIndex([.. records, .. ownMaps.Values]);
        matches = new MatchRecords(index, database!.gameplayDatabaseMap.battleParametersDefaultResource, packs);
    }

    /// <summary>All records of a class or interface that match. There are none before the data is read.</summary>
    public static T[] GetFiltered<T>(Func<T, bool>? predicate = null) where T : class => [.. Find(predicate)];

    public static T? GetFilteredFirst<T>(Func<T, bool>? predicate = null) where T : class => Find(predicate).FirstOrDefault();

    /// <summary>Something of the root record; null before the data is read.</summary>
    public static T? GetSource<T>(Func<DatabaseMap, T> selector) => _instance?.database is { } database ? selector(database) : default;

    /// <summary>Finds records without making a new manager: who paints a land beside the game may ask while that begins anew.</summary>
    private static IEnumerable<T> Find<T>(Func<T, bool>? predicate) where T : class => _instance?.index?.Get(predicate) ?? [];
}
