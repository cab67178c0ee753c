using System.Collections.Frozen;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using KX.Content.Data;
using KX.Engine;

namespace KX.Content;

/// <summary>
/// A server's own changes to the game's content: JSON files with only new and changed values, and PNG pictures. Clients treat them as untrusted
/// input.
/// </summary>
public sealed partial class ServerContent
{
    /// <summary>The limits for all files together: their size in bytes, and their number.</summary>
    public const int MaxBytes = 10 << 20, MaxFiles = 2000;

    private const string Places = "This folder can only contain JSON files with the same names as the game's own, and PNG files in \"pictures\"";
    private const string Folder = "content/";
    private const string Economy = "economy/", Texts = "texts/", PicturesFolder = "pictures/";

    /// <summary>The path in front of all file names, for messages.</summary>
    private readonly string source;
    private readonly SortedDictionary<string, byte[]> files = new(StringComparer.Ordinal);

    private ServerContent(string source, IEnumerable<(string name, Stream text)> found)
    {
        this.source = source;
        var rest = MaxBytes;
        foreach (var (name, text) in found)
        {
            using (text)
            {
                if (files.Count == MaxFiles) throw new InvalidDataException($"{source}: more than {MaxFiles} files");
                if (!Name().IsMatch(name)) throw new InvalidDataException($"{GetPath(name)}: {Places}");
                var bytes = ReadAtMost(text, rest + 1); // never more, because the length stated in an archive can be wrong
                if ((rest -= bytes.Length) < 0) throw new InvalidDataException($"{source}: more than {MaxBytes >> 20} MB");
                if (!files.TryAdd(name, bytes)) throw new InvalidDataException($"{GetPath(name)}: this file exists twice");
            }
        }
    }

    /// <summary>The server content that the game uses now; null for none. A server in the same process has its own instance.</summary>
    public static ServerContent? current { get; set; }

    /// <summary>A hash of all files that clients need; null if there are none.</summary>
    public string? mark => field ??= Hash(forGames);

    /// <summary>A hash of all files that can affect matches; null if there are none.</summary>
    public string? rulesHash => field ??= Hash(forGames.Where(name => !name.StartsWith(Texts) && !name.StartsWith(PicturesFolder)));

    /// <summary>A hash of all files, including those that only the server needs.</summary>
    public string? fullHash => field ??= Hash(files.Keys);

    /// <summary>The PNG files by picture id.</summary>
    public IReadOnlyDictionary<PictureId, byte[]> pictures
        => field ??= FindIn("pictures").ToFrozenDictionary(name => new PictureId(name), name => files[$"{PicturesFolder}{name}.png"]);

    /// <summary>The names of the files that clients need. The economy files stay on the server.</summary>
    private IEnumerable<string> forGames => files.Keys.Where(name => !name.StartsWith(Economy));

    /// <summary>Returns the content of a folder; null if the folder has no files.</summary>
    /// <exception cref="InvalidDataException">A file isn't allowed in the folder, or the files exceed a limit.</exception>
    public static ServerContent? Find(string folder)
    {
        if (!Directory.Exists(folder)) return null;
        var found = Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true }) // skips hidden files
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')).Where(name => !name.Split('/').Any(part => part.StartsWith('.')));
        var content = new ServerContent(folder, found.Select(name => (name, (Stream)File.OpenRead(Path.Combine(folder, name)))));
        return content.files.Count > 0 ? content : null;
    }

    /// <summary>Reads what <see cref="Pack"/> has written.</summary>
    /// <exception cref="InvalidDataException">The data isn't a valid archive, contains a file that isn't allowed, or exceeds a limit.</exception>
    public static ServerContent Read(byte[] pack, string source)
    {
        using var archive = new ZipArchive(new MemoryStream(pack));
        return new(source, archive.Entries.Select(entry => (entry.FullName, entry.Open())));
    }

    /// <summary>Packs all files that clients need into one archive.</summary>
    public byte[] Pack()
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach (var name in forGames)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(files[name]);
            }
        return packed.ToArray();
    }

    /// <summary>The names of all files in a folder and its subfolders, relative to the folder and without their extensions.</summary>
    public IEnumerable<string> FindIn(string folder)
        => files.Keys.Where(name => name.StartsWith($"{folder}/")).Select(name => Path.ChangeExtension(name[(folder.Length + 1)..], null));

    /// <summary>Reads a file, such as "texts/en.json"; null if there is no such file, or it can't be read.</summary>
    public DataNode? Read(string name, Action<DataError>? report = null)
    {
        if (!files.TryGetValue(name, out var text)) return null;
        try
        {
            var file = DataFile.Parse(text, GetPath(name));
            if (file.kind == DataNode.Kind.Object) return file;
            report?.Invoke(new(file, "The file must contain an object"));
        }
        catch (JsonException error)
        {
            report?.Invoke(new(GetPath(name), error));
        }
        return null;
    }

    /// <summary>Returns this server's own texts in a language, without the <see cref="ProtectedTexts"/>.</summary>
    public List<(string key, DataNode text)> ReadTexts(string language)
        => [.. Read($"texts/{language}.json")?.members.Where(line => !ProtectedTexts.Has(line.name)) ?? []];

    /// <summary>Applies this server's changes to a file of the game.</summary>
    /// <param name="usual">The game's own version of the file; null if the game has no file of that name.</param>
    public DataNode? Change(string name, DataNode? usual, Action<DataError> report)
        => Read(name, report) is not { } own ? usual : usual?.With(own.members, report) ?? own;

    private static byte[] ReadAtMost(Stream text, int maxLength)
    {
        using var read = new MemoryStream();
        var part = new byte[1 << 16];
        while (text.Read(part, 0, int.Min(part.Length, maxLength - (int)read.Length)) is > 0 and var length) read.Write(part, 0, length);
        return read.ToArray();
    }

    private string? Hash(IEnumerable<string> names)
    {
        if (!names.Any()) return null;
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in names)
        {
            hash.AppendData(Encoding.ASCII.GetBytes($"{name}\n{files[name].Length}\n"));
            hash.AppendData(files[name]);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }

    /// <summary>Whether the node comes from a file of this content.</summary>
    public bool Has(DataNode node) => Has(node.file);

    /// <summary>Whether the file belongs to this content.</summary>
    public bool Has(string file) => file.StartsWith($"{source}/");

    /// <summary>Whether the node comes from a file of the game that this content changes.</summary>
    public bool Changes(DataNode node) => FindOwn(node.file) != null;

    /// <summary>Attributes an error in one of the game's files to the server's file that changes it. Returns all other errors unchanged.</summary>
    public DataError Locate(DataError error) => FindOwn(error.file) is { } own ? new(own, 1, error.message) : error;

    /// <summary>Logs a harmless error as a warning, if this server's changes can have caused it.</summary>
    public void Warn(DataError error)
    {
        if (Locate(error) is var own && Has(own.file)) Log.Warning($"{own}");
    }

    /// <param name="file">The path of a file of the game as in messages, such as "content/data/heroes/marshal.json".</param>
    private string? FindOwn(string file)
        => file.StartsWith(Folder) && file[Folder.Length..] is var name && files.ContainsKey(name) ? GetPath(name) : null;

    /// <summary>The whole path of a file, for messages.</summary>
    public string GetPath(string name) => $"{source}/{name}";

    [GeneratedRegex(@"^((numbers|texts/[a-z]{2}|(data|economy)(/[a-zA-Z0-9_-]+)+)\.json|pictures(/[a-zA-Z0-9_-]+)+\.png)\z")]
    private static partial Regex Name();
}
