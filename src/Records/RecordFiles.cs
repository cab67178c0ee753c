using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.Json;
using KX.Content;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>The files of all records by name: the path below content/data without the extension.</summary>
public sealed class RecordFiles
{
    /// <summary>The fields that identify a record. A record that is "like" another doesn't copy them.</summary>
    public static readonly string[] idFields = ["id", "clientId", "mapId"];

    /// <summary>
    /// The maximum number of values that all records together can copy from the records that they are "like". It applies only if a server changes the
    /// files: without a limit, a few short files could fill the memory.
    /// </summary>
    private const int MaxInherited = 2_000_000;

    private readonly RecordFiles? others;
    private readonly Dictionary<string, DataNode> files = [];
    private readonly HashSet<string> broken = [];
    private readonly Dictionary<string, DataNode> complete = [];
    private readonly HashSet<string> begun = [];
    private readonly List<DataError> errors;

    /// <summary>How many values can still be copied; null if there is no limit.</summary>
    private int? inheritableLeft;

    /// <param name="server">A server's changes to the game; null for none.</param>
    public RecordFiles(string folder, List<DataError> errors, ServerContent? server = null)
    {
        this.errors = errors;
        var paths = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories);
        Array.Sort(paths, StringComparer.Ordinal);
        foreach (var path in paths) Add(NameOf(path, folder), File.ReadAllBytes(path), $"content/data/{NameOf(path, folder)}.json");
        if (server != null) Change(server);
    }

    /// <summary>Creates an instance with a single file, which can be "like" the files of another instance.</summary>
    /// <param name="path">Where the text comes from, for messages.</param>
    public RecordFiles(RecordFiles others, string name, byte[] text, string path, List<DataError> errors)
    {
        (this.errors, this.others) = (errors, others);
        Add(name, text, path);
    }

    public IEnumerable<string> names => files.Keys;

    /// <summary>Whether a file exists, but isn't a valid JSON object.</summary>
    public bool IsBroken(string name) => broken.Contains(name) || (!files.ContainsKey(name) && others?.IsBroken(name) == true);

    /// <summary>Returns a record's own members, completed by those of the record that it is "like".</summary>
    public DataNode GetComplete(string name)
    {
        if (complete.TryGetValue(name, out var found)) return found;
        var own = Find(name)!;
        begun.Add(name);
        if (own["like"] is { } like)
        {
            if (Find(like.text) == null) Report(like, IsBroken(like.text) ? $"{like} can't be read" : $"There is no record {like}");
            else if (begun.Contains(like.text) && !complete.ContainsKey(like.text)) Report(like, $"{like} is like this record itself");
            else if (own["class"] is { } kind && kind.text != GetComplete(like.text)["class"]?.text) Report(like, $"{like} is no {kind.text}");
            else own = Inherit(own, GetComplete(like.text));
        }
        return complete[name] = own;
    }

    private DataNode? Find(string name) => files.GetValueOrDefault(name) ?? others?.Find(name);

    private DataNode Inherit(DataNode own, DataNode model)
    {
        if (inheritableLeft != null && (inheritableLeft -= model.CountValues()) < 0)
            throw new InvalidDataException($"{own.file}: Too many records refer to others with \"like\"");
        return Join(own, model);
    }

    private DataNode Join(DataNode own, DataNode model)
    {
        var joined = new DataNode(own.kind, own.text, own.file, own.line);
        var within = own.members.ToLookup(member => others == null && member.name.Contains('.')); // many paths in a player's map could take very long
        joined.members.AddRange(model.members.Where(member => own[member.name] == null && !idFields.Contains(member.name)));
        joined.members.AddRange(within[false]);
        return joined.With(within[true], Report);
    }

    private void Change(ServerContent server)
    {
        inheritableLeft = MaxInherited;
        foreach (var name in server.FindIn("data"))
            if (server.Change($"data/{name}.json", files.GetValueOrDefault(name), Report) is { } changed) files[name] = changed;
    }

    private void Add(string name, byte[] text, string path)
    {
        if (Parse(text, path) is { } root) files[name] = root;
        else broken.Add(name);
    }

    private DataNode? Parse(byte[] text, string file)
    {
        try
        {
            // Players' maps aren't cached: a server gets new ones as long as it runs, and the cache would grow with each of them.
            var root = others == null ? ParsedFileCache.Parse(text, file) : DataFile.Parse(text, file);
            if (root.kind == DataNode.Kind.Object) return root;
            Report(root, "A record must be an object");
        }
        catch (JsonException error)
        {
            Report(new DataError(file, error));
        }
        return null;
    }

    private static string NameOf(string path, string folder)
        => Path.ChangeExtension(Path.GetRelativePath(folder, path), null).Replace('\\', '/');

    private void Report(DataNode at, string message) => Report(new(at, message));

    private void Report(DataError error) => errors.Add(error);
}

/// <summary>
/// Caches parsed files as long as something in this process uses them. So the game and the server inside it parse each file only once. The nodes must
/// not be changed, since several threads use them.
/// </summary>
internal static class ParsedFileCache
{
    private static readonly ConcurrentDictionary<string, (byte[] hash, WeakReference<DataNode> root)> all = [];

    /// <inheritdoc cref="DataFile.Parse"/>
    public static DataNode Parse(byte[] text, string file)
    {
        var hash = SHA256.HashData(text); // a file of the same name can have another text now
        if (all.TryGetValue(file, out var known) && known.hash.AsSpan().SequenceEqual(hash) && known.root.TryGetTarget(out var root)) return root;
        root = DataFile.Parse(text, file);
        all[file] = (hash, new(root));
        return root;
    }
}
