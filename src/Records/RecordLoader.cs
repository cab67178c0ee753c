using System.Text;
using System.Text.Json;
using KX.Content;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// Loads all records from their files below content/data. Records refer to each other by name, even in cycles, so all records are created before any
/// is filled. Errors are collected, and everything that is valid is still loaded.
/// </summary>
public sealed class RecordLoader : IReadContext
{
    /// <summary>Another loader, to whose records the records of this loader can refer; null for none.</summary>
    private readonly RecordLoader? others;
    private readonly Dictionary<string, DataAsset> records = [];
    private readonly Dictionary<DataAsset, DataNode> origins = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<(string file, int line)> gaps = [];
    private readonly List<DataError> errors = [];

    /// <summary>The names of records that were skipped, since their classes are in other assemblies.</summary>
    private readonly HashSet<string> unread = [];
    private readonly RecordClasses classes;
    private readonly RecordFiles files;
    private readonly ObjectReader reader;
    private readonly Action<object, DataNode>? onRead;
    private readonly Action<DataError>? onError;

    /// <summary>Whether <see cref="Origins"/> gets no more entries. Otherwise it would keep every map that is ever loaded for a battle.</summary>
    private readonly bool forgetsOrigins;

    /// <summary>A server's own numbers, which override even those of <see cref="NumberOverridesFile"/>.</summary>
    private readonly DataNode? numbers;

    /// <param name="classes">The classes that files can name.</param>
    /// <param name="onRead">Called for every value that is read, also when a map is built later.</param>
    /// <param name="server">A server's changes to the game; null for none.</param>
    public RecordLoader(string folder, RecordClasses classes, Action<object, DataNode>? onRead = null, ServerContent? server = null)
    {
        (this.classes, this.onRead, numbers) = (classes, onRead, server?.Read("numbers.json", errors.Add));
        reader = new ObjectReader(this);
        files = new RecordFiles(folder, errors, server);
        foreach (var name in files.names) Create(name, files.GetComplete(name));
        foreach (var (name, record) in records) Fill(record, origins[record], name);
        forgetsOrigins = onRead == null; // only checks need the origins of maps that are built later
    }

    /// <summary>
    /// Loads one more record on top of another loader. The record can refer to the other loader's records, but they can't refer to it.
    /// </summary>
    /// <param name="path">Where the text comes from, for messages.</param>
    /// <param name="onError">Called for each error that is found while the record is created and filled. If it throws, nothing more is read.</param>
    public RecordLoader(RecordLoader others, string name, byte[] text, string path, Action<object, DataNode>? onRead = null,
        Action<DataError>? onError = null)
    {
        (this.others, classes, unread, numbers, this.onRead, this.onError) = (others, others.classes, others.unread, others.numbers, onRead, onError);
        reader = new ObjectReader(this);
        files = new RecordFiles(others.files, name, text, path, errors);
        if (!files.IsBroken(name)) Create(name, files.GetComplete(name));
        foreach (var (record, node) in origins.ToArray()) Fill(record, node, name); // so far, this is only the new record
        forgetsOrigins = onRead == null;
    }

    /// <summary>Creates a loader for a single value, which can refer to the records of another loader.</summary>
    private RecordLoader(RecordLoader others)
    {
        (this.others, classes, unread, numbers, files, forgetsOrigins) = (others, others.classes, others.unread, others.numbers, others.files, true);
        reader = new ObjectReader(this);
    }

    /// <summary>The nodes from which records were read, including records that are parts of others.</summary>
    public IReadOnlyDictionary<DataAsset, DataNode> Origins => origins;

    public IReadOnlyList<DataError> Errors => errors;

    public DataAsset? Find(string name) => records.GetValueOrDefault(name) ?? others?.Find(name);

    /// <summary>Whether something on the node's line couldn't be read and is missing now.</summary>
    public bool HasGap(DataNode at) => gaps.Contains((at.file, at.line)) || errors.Exists(error => (error.file, error.line) == (at.file, at.line));

    /// <summary>Reads a part of a record from a single line, as <see cref="RecordWriter.WriteValue"/> writes it.</summary>
    /// <exception cref="InvalidDataException">The text isn't a valid value of this type.</exception>
    public object ReadValue(string text, Type type)
    {
        var loader = new RecordLoader(this);
        if (loader.reader.Read(new(DataNode.Kind.Text, text), type, "") is { } plain) return plain;
        try
        {
            return new RecordLoader(this).reader.Read(DataFile.Parse(Encoding.UTF8.GetBytes(text), ""), type, "")
                ?? throw new InvalidDataException(loader.errors[0].message);
        }
        catch (JsonException)
        {
            throw new InvalidDataException(loader.errors[0].message);
        }
    }

    /// <summary>Whether a record is skipped, since its class is in another assembly.</summary>
    private bool IsSkipped(DataNode node) => classes.isPartial && node["class"] is { } kind && !classes.Find(kind.text).Any();

    private void Create(string name, DataNode node)
    {
        if (node["class"] is not { } kind) Report(new(node, "A record must begin with its \"class\""));
        else if (IsSkipped(node)) unread.Add(name);
        else if (reader.Create(node, typeof(DataAsset)) is DataAsset record) records[name] = Register(record, node, name);
    }

    bool IReadContext.TryRead(DataNode node, Type type, string path, out object? value)
    {
        value = null;
        if (type == typeof(Func<MapData>)) value = () => reader.Read(node, typeof(MapData), path) as MapData;
        else if (type.IsAssignableTo(typeof(DataAsset)))
            value = node.kind != DataNode.Kind.Object ? FindRecord(node, type) : IsSkipped(node) ? null : ReadPart(node, type, path);
        else if ((type == typeof(OverridableInt) || type == typeof(OverridableFloat)) && node["key"] is { } key && numbers?[key.text] is { } number)
            value = reader.Read(number, type, path);
        else return false;
        return true;
    }

    IEnumerable<Type> IReadContext.FindClasses(string name) => classes.Find(name);

    void IReadContext.OnRead(object value, DataNode node) => onRead?.Invoke(value, node);

    private DataAsset? ReadPart(DataNode node, Type type, string path)
    {
        if (reader.Create(node, type) is not DataAsset part) return null;
        Fill(Register(part, node, path), node, path);
        return part;
    }

    private void Fill(DataAsset record, DataNode node, string path)
    {
        reader.Fill(record, node, path);
        record.OnRead();
    }

    private DataAsset? FindRecord(DataNode node, Type type)
    {
        var found = Find(node.text);
        if (files.IsBroken(node.text)) gaps.Add((node.file, node.line)); // the broken file itself has been reported
        else if (unread.Contains(node.text)) return null;
        else if (found == null) Report(new(node, $"There is no record {node}"));
        else if (!type.IsInstanceOfType(found)) Report(new(node, $"{node} has the class {found.GetType().Name}, and {type.Name} belongs here"));
        else return found;
        return null;
    }

    private DataAsset Register(DataAsset record, DataNode node, string name)
    {
        record.name = name;
        if (!forgetsOrigins) origins[record] = node;
        return record;
    }

    void IReadContext.Report(DataError error) => Report(error);

    private void Report(DataError error)
    {
        onError?.Invoke(error);
        if (!errors.Contains(error)) errors.Add(error); // a record that is "like" another repeats its errors
    }
}
