using KX.Content;
using KX.Content.Data;
using VL2.Database;

namespace Tools.Uses;

/// <summary>Finds the uses of a picture, sound, text or record: in records, in other content, and in code.</summary>
/// <param name="root">The project's folder.</param>
internal sealed class ContentUseFinder(string root)
{
    private static readonly string[] codeFolders = ["src", "tests", "bench"];

    private readonly string content = Path.Combine(root, "content");

    /// <summary>The kinds of content in which something has this name.</summary>
    public IEnumerable<ContentKind> FindKinds(string name)
    {
        if (File.Exists(Path.Combine(content, "pictures", $"{name}.svg"))) yield return ContentKind.Picture;
        if (File.Exists(Path.Combine(content, "sounds", $"{name}.json"))) yield return ContentKind.Sound;
        if (Parse("content/texts/en.json")[name] != null) yield return ContentKind.Text;
        if (File.Exists(Path.Combine(content, "data", $"{name}.json"))) yield return ContentKind.Record;
    }

    public IReadOnlyList<Use> Find(ContentKind kind, string name)
    {
        var isClear = FindKinds(name).Count() == 1;
        return [.. FindInRecords(kind, name), .. FindInOtherContent(name, isClear), .. FindInCode(name, isClear && name.AsSpan().ContainsAny("/|"))];
    }

    private IEnumerable<Use> FindInRecords(ContentKind kind, string name)
    {
        var named = new AllRecordData(Path.Combine(content, "data")).values
            .Where(entry => entry.node.kind == DataNode.Kind.Text && entry.node.text == name && KindOf(entry.value) == kind)
            .Select(entry => entry.node).ToHashSet(); // removes duplicates: a record that is based on another one repeats the other's values
        if (kind == ContentKind.Record)
            foreach (var file in FindFiles("content/data", "*.json"))
                if (Parse(file)["like"] is { } like && like.text == name) named.Add(like);
        return named.GroupBy(node => (node.file, node.line)).OrderBy(uses => uses.Key.file, StringComparer.Ordinal).ThenBy(uses => uses.Key.line)
            .Select(uses => new Use(uses.Key.file, uses.Key.line, CountIn(uses.Key, name) == uses.Count()));
    }

    /// <summary>How often a name occurs on a line. Some of these occurrences can refer to other kinds of content.</summary>
    private int CountIn((string file, int line) place, string name)
        => File.ReadLines(Path.Combine(root, place.file)).ElementAt(place.line - 1).Split($"\"{name}\"").Length - 1;

    private static ContentKind? KindOf(object value) => value switch
    {
        PictureId => ContentKind.Picture,
        SoundId => ContentKind.Sound,
        LocalizationKey => ContentKind.Text,
        DataAsset => ContentKind.Record,
        _ => null,
    };

    /// <summary>Searches prices, news, sounds and all other content except records and texts.</summary>
    private IEnumerable<Use> FindInOtherContent(string name, bool isClear)
        => from file in FindFiles("content", "*.json")
           where !file.StartsWith("content/data/", StringComparison.Ordinal) && !file.StartsWith("content/texts/", StringComparison.Ordinal)
           from node in Flatten(Parse(file))
           where node.kind == DataNode.Kind.Text && node.text == name
           select new Use(file, node.line, isClear);

    /// <summary>Searches the code. Names that are composed at run time can't be found.</summary>
    private IEnumerable<Use> FindInCode(string name, bool isClear)
        => from folder in codeFolders
           from file in FindFiles(folder, "*.cs")
           from line in File.ReadLines(Path.Combine(root, file)).Index()
           where line.Item.Contains($"\"{name}\"", StringComparison.Ordinal)
           select new Use(file, line.Index + 1, isClear);

    private IEnumerable<string> FindFiles(string folder, string pattern)
    {
        var path = Path.Combine(root, folder);
        if (!Directory.Exists(path)) return [];
        return Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/'))
            .Where(file => !file.Contains("/obj/") && !file.Contains("/bin/")).Order(StringComparer.Ordinal);
    }

    private DataNode Parse(string file) => DataFile.Parse(File.ReadAllBytes(Path.Combine(root, file)), file);

    private static IEnumerable<DataNode> Flatten(DataNode node)
        => node.items.Concat(node.members.Select(member => member.value)).SelectMany(Flatten).Prepend(node);
}

/// <summary>The kinds of content whose uses can be found. Things of different kinds can have the same name.</summary>
internal enum ContentKind { Picture, Sound, Text, Record }

/// <summary>A place where a name is used.</summary>
/// <param name="file">Relative to the project's folder.</param>
/// <param name="isCertain">Whether the name certainly refers to the wanted content, and not to other content with the same name.</param>
internal readonly record struct Use(string file, int line, bool isCertain)
{
    /// <summary>
    /// Replaces the name at this place. If the name could refer to something else, nothing is changed, and a person has to check the place.
    /// </summary>
    /// <returns>Whether the name was replaced.</returns>
    public bool Replace(string root, string name, string other)
    {
        if (!isCertain) return false;
        var path = Path.Combine(root, file);
        var lines = File.ReadAllText(path).Split('\n');
        lines[line - 1] = lines[line - 1].Replace($"\"{name}\"", $"\"{other}\"");
        File.WriteAllText(path, string.Join('\n', lines));
        return true;
    }

    public override string ToString() => $"{file}({line}){(isCertain ? "" : " perhaps")}";
}
