using System.Collections;
using System.Diagnostics;
using KX;
using KX.Content;
using KX.Engine;
using VL2.Managers;

namespace VL2.Database.Managers;

/// <summary>Reads the game's records at the start, and finds them by class.</summary>
public sealed class DatabaseManager : BaseManager<DatabaseManager>
{
    /// <summary>All classes that data files can name.</summary>
    public static readonly RecordClasses classes = new(typeof(DataAsset).Assembly, typeof(DatabaseMap).Assembly);

    public static readonly RecordValidators validators = new(typeof(RecordValidator).Assembly, typeof(DatabaseMap).Assembly);

    /// <summary>The records for tools and tests. They share one copy, because reading the records again would take long.</summary>
    public static readonly Lazy<RecordLoader> shared = new(() => Read(ContentFolder.Of("data")));

    private RecordIndex? index;
    private DatabaseMap? database;

    /// <summary>The records of the game, without the player's own maps.</summary>
    private List<DatabaseItemBase> records = [];

    /// <summary>Reads and writes the files of the player's own maps.</summary>
    public OwnMaps mapFiles { get; private set; } = null!;

    public OwnMapList ownMaps { get; private set; } = null!;

    /// <summary>Players' maps in the state in which matches were played on them.</summary>
    public MapPackStore packs { get; private set; } = null!;

    /// <summary>Creates matches from all records available to the player, including own maps and the records of A/B tests.</summary>
    public MatchRecords matches { get; private set; } = new(new RecordIndex([]));

    /// <summary>Creates matches from the records that all players have in common, without those of A/B tests.</summary>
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
        if (instance.database != null) return;
        if (ServerContent.current == null) instance.Take(shared.Value);
        else instance.Load(ContentFolder.Of("data"));
    }

    /// <summary>
    /// Loads all records from a folder. Errors are logged, and everything that is valid is still loaded. Throws if the root record is missing,
    /// because the game can't run without it.
    /// </summary>
    public void Load(string folder) => Take(Read(folder));

    private static RecordLoader Read(string folder)
    {
        var watch = Stopwatch.StartNew();
        var loader = new RecordLoader(folder, classes, server: ServerContent.current);
        foreach (var error in loader.Errors) Log.Error(error.ToString());
        if (loader.Find("database") is not DatabaseMap)
            throw new InvalidDataException(string.Join('\n', loader.Errors.Where(error => error.file == "content/data/database.json")
                .Select(error => error.ToString()).Prepend($"Database not found! There is no sound database.json in {folder}")));
        Log.Info($"[ DB ] Load {loader.Origins.Count} records in {watch.ElapsedMilliseconds}ms");
        return loader;
    }

    private void Take(RecordLoader loader)
    {
        database = (DatabaseMap)loader.Find("database")!;
        records = [.. loader.Origins.Keys.OfType<DatabaseItemBase>()];
        var reader = new MapPackReader(loader, validators);
        mapFiles = new(reader);
        ownMaps = new(mapFiles, SortRecords);
        packs = new(reader, ownMaps.Find);
        SortRecords();
        sharedMatches = new MatchRecords(new RecordIndex(records, isForEverybody: true), packs: packs);
    }

    /// <summary>Builds the index of all records, including the player's own maps.</summary>
    private void SortRecords()
    {
        index = new RecordIndex([.. records, .. ownMaps.all]);
        matches = new MatchRecords(index, database!.gameplayDatabaseMap.battleParametersDefaultResource, packs);
    }

    /// <summary>Returns the records of a class or interface that match the predicate; none before the data is loaded.</summary>
    public static T[] GetFiltered<T>(Func<T, bool>? predicate = null) where T : class => [.. Find(predicate)];

    public static T? GetFilteredFirst<T>(Func<T, bool>? predicate = null) where T : class => Find(predicate).FirstOrDefault();

    /// <summary>Returns a value from the root record, or the default value before the data is loaded.</summary>
    public static T? GetSource<T>(Func<DatabaseMap, T> selector) => _instance?.database is { } database ? selector(database) : default;

    /// <summary>Finds records without creating a new manager, since a thread that draws a landscape may call this while the game restarts.</summary>
    private static IEnumerable<T> Find<T>(Func<T, bool>? predicate) where T : class => _instance?.index?.Get(predicate) ?? [];
}
