using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using KX.Content;
using KX.Content.Data;
using KX.Engine;
using Server.People;
using VL2.Database;

namespace Server.Economy;

/// <summary>
/// Reads the tables of the economy, and collects the errors in them. Even a single error prevents their use, since players could get or pay too much.
/// </summary>
public sealed class EconomyReader : IReadContext
{
    /// <summary>The upper limit for all numbers in the tables. Higher numbers are lowered to it.</summary>
    private const int MaxNumber = 1_000_000_000;

    private static readonly string[] personal = [.. typeof(EconomyData).GetFields().Where(table => table.IsDefined(typeof(AbTestableAttribute)))
        .Select(table => table.Name)];

    /// <summary>
    /// The classes that the tables can name, by their base class and their name. In a price, for example, only kinds of money can be named.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Type>> kinds = [];

    private readonly List<DataError> found = [];
    private readonly List<(object value, DataNode node)> values = [];

    /// <summary>The numbers above a limit, with the values to which they were lowered.</summary>
    private readonly Dictionary<DataNode, int> lowered = [];
    private readonly ObjectReader reader;
    private readonly Variant? variant;

    /// <param name="server">The changes that the owner of a server has made to the game; null for none.</param>
    /// <param name="variant">The A/B test whose tables are read; null for the usual ones.</param>
    private EconomyReader(string folder, ServerContent? server, Variant? variant = null)
    {
        (reader, this.server, this.variant) = (new ObjectReader(this), server, variant);
        data = (EconomyData)Activator.CreateInstance(typeof(EconomyData))!;
        foreach (var table in typeof(EconomyData).GetFields()) table.SetValue(data, ReadTable(folder, table));
        foreach (var name in Directory.EnumerateFiles(folder, "*.json").Select(file => Path.GetFileNameWithoutExtension(file)))
            if (!IsTable(name)) found.Add(new(ShownName($"{name}.json"), 1, "The server doesn't use this file: check its name"));
        foreach (var name in server?.FindIn("economy") ?? [])
            if (!IsTable(name)) found.Add(new(server!.GetPath($"economy/{name}.json"), 1, "The server doesn't use this file: check its name"));
        if (variant == null && found.Count == 0) ReadVariants(folder);
        if (server == null && variant == null) found.AddRange(FindTooMuch("the maximum is")); // too high numbers are errors in the game's own files
    }

    /// <summary>Creates a reader for values in other files than the tables.</summary>
    private EconomyReader() => (reader, data) = (new ObjectReader(this), null!);

    /// <summary>The changes that the owner of a server has made to the game; null for none.</summary>
    public ServerContent? server { get; }

    /// <summary>The tables that were read. They are complete only if there are no errors.</summary>
    public EconomyData data { get; }

    public IReadOnlyList<DataError> errors => found;

    /// <summary>All values that were read, with their nodes in the files.</summary>
    public IReadOnlyList<(object value, DataNode node)> read => values;

    /// <summary>Loads the economy of this game. Throws an <see cref="InvalidDataException"/> if there are errors in its files.</summary>
    public static EconomyData Load() => Load(ContentFolder.Of("economy"));

    /// <inheritdoc cref="Load()"/>
    public static EconomyData Load(string folder) => Take(new(folder, server: null), []);

    /// <summary>
    /// Loads the economy with the changes of a server's owner. This also runs every <see cref="EconomyValidator"/> of this project.
    /// </summary>
    /// <param name="records">All records of the game, with the changes of that server.</param>
    /// <exception cref="InvalidDataException">The game's files or the owner's changes have errors.</exception>
    public static EconomyData Load(ServerContent server, MatchRecords records)
    {
        var reader = new EconomyReader(ContentFolder.Of("economy"), server);
        var data = Take(reader, reader.errors.Count > 0 ? [] : EconomyValidator.CheckAll(reader, records, typeof(EconomyValidator).Assembly));
        foreach (var number in reader.FindTooMuch("counts as")) server.Warn(number);
        return data;
    }

    /// <summary>Reads the tables, and lists their errors in <see cref="errors"/> instead of throwing an exception.</summary>
    public static EconomyReader Read(string folder) => new(folder, server: null);

    /// <summary>Reads a reward in another file than the tables.</summary>
    public static Reward? ReadReward(DataNode node, out IReadOnlyList<DataError> errors)
    {
        var economy = new EconomyReader();
        var reward = (Reward?)economy.reader.Read(node, typeof(Reward), "reward");
        errors = [.. economy.errors, .. economy.FindTooMuch("the maximum is")];
        return reward;
    }

    /// <summary>The numbers above a limit. Each is listed once, even if it was read again for an A/B test.</summary>
    /// <param name="limit">The words before the limit in the message, which say what happens to the number.</param>
    private IEnumerable<DataError> FindTooMuch(string limit)
        => lowered.Select(number => new DataError(number.Key, $"{number.Key} is too high, and {limit} {number.Value}")).Distinct();

    private static EconomyData Take(EconomyReader reader, IEnumerable<DataError> broken)
    {
        var all = reader.errors.Concat(broken).Select(error => reader.server?.Locate(error) ?? error).Distinct().ToArray();
        if (all.Length == 0) return reader.data;
        // if there are errors in the owner's files, those in the game's own files result from them, and needn't be listed
        var own = Array.FindAll(all, error => reader.server?.Has(error.file) == true);
        throw new InvalidDataException(string.Join('\n', own.Length > 0 ? own : all));
    }

    private void ReadVariants(string folder)
    {
        foreach (var other in data.variants)
        {
            foreach (var line in other.lines.Where(line => !personal.Contains(line.table)))
                found.Add(new(line.value, $"A/B tests can't change \"{line.at}\", only {string.Join(", ", personal)}"));
            var changed = new EconomyReader(folder, server, other);
            other.economy = changed.data;
            found.AddRange(changed.errors);
            foreach (var (number, max) in changed.lowered) lowered[number] = max;
        }
    }

    private static bool IsTable(string file)
        => typeof(EconomyData).GetField(file.Split('/')[0]) is { } table && table.FieldType.IsArray == file.Contains('/');

    private object? ReadTable(string folder, FieldInfo table)
    {
        if (table.FieldType.IsArray) return ReadFolder(folder, table.Name, table.FieldType.GetElementType()!);
        var file = Path.Combine(folder, $"{table.Name}.json");
        if (File.Exists(file)) return ReadFile(folder, $"{table.Name}.json", table.FieldType);
        found.Add(new(ShownName($"{table.Name}.json"), 1, "This file is missing"));
        return null;
    }

    /// <summary>Reads a table that is a folder: each file is one element, in the order of their names.</summary>
    private Array ReadFolder(string folder, string name, Type element)
    {
        var files = Directory.Exists(Path.Combine(folder, name)) ? Directory.GetFiles(Path.Combine(folder, name), "*.json") : [];
        var names = files.Select(Path.GetFileNameWithoutExtension).Union(server?.FindIn($"economy/{name}") ?? []).Order(StringComparer.Ordinal);
        object[] read = [.. names.Select(file => ReadFile(folder, $"{name}/{file}.json", element)).OfType<object>()];
        var array = Array.CreateInstance(element, read.Length);
        read.CopyTo(array, 0);
        return array;
    }

    private object? ReadFile(string folder, string name, Type type)
    {
        try
        {
            var file = Path.Combine(folder, name);
            var node = File.Exists(file) ? DataFile.Parse(File.ReadAllBytes(file), ShownName(name)) : null;
            if (server != null) node = server.Change($"economy/{name}", node, found.Add);
            if (node == null) return null;
            foreach (var line in (variant?.lines ?? []).Where(line => name == $"{line.table}.json"))
                if (line.Change(node) is { } changed) node = changed;
                else found.Add(new(line.value, $"There is no value at \"{line.at}\""));
            return reader.Read(node, type, name);
        }
        catch (JsonException error)
        {
            found.Add(new(ShownName(name), error));
            return null;
        }
    }

    private static string ShownName(string file) => $"content/economy/{file}";

    bool IReadContext.TryRead(DataNode node, Type type, string path, out object? value)
    {
        value = type == typeof(DataNode) ? node : null;
        if ((type == typeof(int) || type == typeof(float)) && node.kind == DataNode.Kind.Number
            && double.Parse(node.text, CultureInfo.InvariantCulture) > MaxNumber)
        {
            value = Convert.ChangeType(MaxNumber, type, CultureInfo.InvariantCulture);
            lowered[node] = MaxNumber;
        }
        return value != null;
    }

    /// <summary>Reads a member that names a kind of thing, such as "gold" in a reward or a price.</summary>
    bool IReadContext.TryFill(object target, string name, DataNode node, string path)
    {
        if (target is not IKeyedByKind line) return false;
        var known = kinds.GetOrAdd(line.root, root => Belonging.kinds.Where(kind => kind.Value.IsAssignableTo(root)).ToDictionary());
        if (!known.TryGetValue(name, out var kind)) found.Add(new(node, $"\"{name}\" is none of {string.Join(", ", known.Keys.Order())}"));
        else
            foreach (var one in node.kind == DataNode.Kind.List ? node.items : [node]) // several of a kind are written as a list
                if (reader.Read(one, line.GetForm(kind), path) is { } value) line.Add(kind, value);
        return true;
    }

    IEnumerable<Type> IReadContext.FindClasses(string name) => [];

    void IReadContext.OnRead(object value, DataNode node)
    {
        values.Add((value, node));
        // a negative reward would be a payment, and nothing checks whether the player can afford it
        if (node.kind == DataNode.Kind.Number && node.text.StartsWith('-')) found.Add(new(node, "Amounts can't be negative"));
        if (value is Belonging item && item.count > item.maxCount) lowered[node["count"] ?? node] = item.count = item.maxCount;
        if (value is Chest { kind: ChestKind.None })
            found.Add(new(node, $"This chest is none of {string.Join(", ", Enum.GetNames<ChestKind>()[1..])}"));
        if (value is Start.Feature feature && IsOwners(node["matches"]) && (feature.neverOpens || !IsOwners(node["earlier"]))) feature.earlier = null;
        if (value is Start { features: not null } start && server != null) start.CloseMissing();
        if (value is Matches matches && IsOwners(node["chests"]) && !IsOwners(node["firstChests"])) matches.firstChests = [];
        FieldValidator.Lower(value, node, (number, max) => lowered[number] = max);
        found.AddRange(FieldValidator.Find(value, node));
    }

    void IReadContext.Report(DataError error) => found.Add(error);

    /// <summary>
    /// Whether the server's owner has changed a value. It then counts for all players, even if the game itself has special values for some of them.
    /// </summary>
    private bool IsOwners(DataNode? node) => node != null && (server?.Has(node.file) == true || node.items.Exists(IsOwners));
}

/// <summary>
/// An entry in a table that names kinds of things, such as <c>{ "gold": 50, "souls": 3 }</c>. Each name stands for a class that derives from
/// <see cref="Belonging"/>.
/// </summary>
internal interface IKeyedByKind
{
    /// <summary>The base class of everything that can be named.</summary>
    Type root { get; }

    /// <summary>The type of the value that belongs to a kind.</summary>
    Type GetForm(Type kind);

    void Add(Type kind, object value);
}
