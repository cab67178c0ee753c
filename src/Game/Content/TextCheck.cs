using System.Text.Json;
using System.Text.RegularExpressions;
using KX.Content.Data;
using Stage.Texts;
using VL2.Database.Managers;
using VL2.Library;
using VL2.ServerApi;

namespace VL2.Content;

/// <summary>Finds texts that are duplicate, empty or unused, that have broken links, or that don't follow the conventions.</summary>
public static partial class TextCheck
{
    /// <param name="titles">The keys of the texts that records use as titles.</param>
    public static IEnumerable<DataError> Run(string folder, IEnumerable<string> usedByRecords, IEnumerable<string> titles)
    {
        DatabaseManager.LoadIfNeeded(); // texts can link to articles, which are records
        var titleCheck = new DuplicateTitleCheck(titles);
        var unused = UnusedTextCheck.FindUnused(Localization.keys, usedByRecords).ToHashSet();
        List<DataError> broken = [];
        var tables = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal).Select(Parse).OfType<DataNode>().ToArray();
        foreach (var table in tables)
        {
            var conventions = new TextConventions(Parse(Path.Combine(folder, "glossary", Path.GetFileName(table.file))));
            foreach (var (key, text) in table.members)
            {
                var error = FindError(table, key, text, unused)
                    ?? conventions.FindError(text.text, (IsOwners(key) ? text : tables[0][key] ?? text).text);
                if (error != null) yield return new(text, error);
            }
            foreach (var error in titleCheck.Run(table)) yield return error;
        }
        foreach (var error in broken) yield return error;

        DataNode? Parse(string file)
        {
            var name = $"content/texts/{Path.GetRelativePath(folder, file).Replace('\\', '/')}";
            try
            {
                return File.Exists(file) ? DataFile.Parse(File.ReadAllBytes(file), name) : null;
            }
            catch (JsonException error)
            {
                broken.Add(new(name, error));
                return null;
            }
        }
    }

    /// <summary>
    /// Whether a text is left to the owners of servers, such as the address of a web page. It can be empty, and can differ between languages.
    /// </summary>
    private static bool IsOwners(string key) => key.StartsWith("Links|", StringComparison.Ordinal) || key.StartsWith("QQ|", StringComparison.Ordinal);

    private static string? FindError(DataNode table, string key, DataNode text, HashSet<string> unused)
    {
        if (table[key] != text) return $"\"{key}\" stands here twice";
        if (text.text.Length == 0 && !IsOwners(key)) return $"\"{key}\" is empty";
        if (LibraryLinks.FindBroken(text.text) is { } target) return $"{target} leads to no article";
        var features = Feature().Matches(text.text).Select(feature => feature.Groups["name"].Value);
        if (features.FirstOrDefault(name => !Enum.IsDefined(typeof(FeatureId), name)) is { } unknown) return $"There is no feature \"{unknown}\"";
        return unused.Remove(key) ? $"The game never shows \"{key}\"" : null; // reported only once, not for every language
    }

    /// <summary>The name of a feature without which some words of the text are left out: see <see cref="Localization.isMissing"/>.</summary>
    [GeneratedRegex(@"\{\?(?<name>\w*)")]
    private static partial Regex Feature();
}

/// <summary>Finds titles that have different keys but the same text, since players would confuse the things with these titles.</summary>
internal sealed class DuplicateTitleCheck(IEnumerable<string> titlesOfRecords)
{
    private readonly HashSet<string> titles = [.. titlesOfRecords];

    public IEnumerable<DataError> Run(DataNode table)
        => from member in table.members
           where titles.Contains(member.name) || IsNameOfEvent(table, member.name)
           group member by member.value.text.ToUpperInvariant() into same
           from other in same.DistinctBy(member => member.name).Skip(1)
           select new DataError(other.value, $"\"{other.name}\" has the same title as \"{same.First().name}\"");

    /// <summary>
    /// Whether a text is the name of an event. For the name "Event|Fair", there is also a description with the key "Event|FairIdea".
    /// </summary>
    private static bool IsNameOfEvent(DataNode table, string key)
        => key.StartsWith("Event|", StringComparison.Ordinal) && table[$"{key}Idea"] != null;
}

/// <summary>Finds errors that a server can return, but for which there is no text to show to the player.</summary>
public static class ErrorTextCheck
{
    /// <param name="texts">The keys of all texts.</param>
    public static IEnumerable<string> Run(IEnumerable<string> texts)
        => from key in Enum.GetNames<ErrorKey>()
           where !texts.Contains($"Errors|{key}") && !texts.Contains($"{key}|Text")
           select $"content/texts: no text for \"Errors|{key}\", by which servers refuse something";
}

/// <summary>The conventions for texts in one language, as far as a program can check them.</summary>
/// <param name="glossary">Wrong names for things, each with the right one.</param>
internal sealed partial class TextConventions(DataNode? glossary)
{
    private static readonly (string wrong, string right)[] signs =
    [
        ("...", "Three dots are one sign: …"),
        ("\"", "Quotation marks are “ ” or « »"),
        ("’", "The apostrophe is '"),
        (" – ", "The dash between words is a long one: —"),
    ];

    private readonly (Regex wrong, string right)[] names =
        [.. (glossary?.members ?? []).Select(name => (new Regex($@"\b(?:{name.name})", RegexOptions.IgnoreCase), name.value.text))];

    /// <summary>Returns what is wrong about a text; null if nothing is.</summary>
    /// <param name="other">The same text in another language.</param>
    public string? FindError(string text, string other)
    {
        if (Array.Find(signs, sign => text.Contains(sign.wrong)).right is { } sign) return sign;
        if (LooseUnit().Match(text) is { Success: true } unit) return $"Before \"{unit.Groups["unit"]}\" stands a no-break space, \\u00a0";
        return FindNumbers(text) != FindNumbers(other) ? "Another language has other numbers here" : FindWrongName(text);
    }

    private string? FindWrongName(string text)
        => names.Select(name => (found: name.wrong.Match(text), name.right)).Where(name => name.found.Success)
            .Select(name => $"\"{name.found}\": the glossary says \"{name.right}\"").FirstOrDefault();

    /// <summary>The names of all placeholders and optional parts in a text, sorted and without their formats.</summary>
    private static string FindNumbers(string text)
        => string.Join(' ', Number().Matches(text).Select(number => number.Value).Distinct().Order(StringComparer.Ordinal));

    [GeneratedRegex(@"[\d}] (?<unit>s|seconds?|с|сек|секунд\w*|мин|ч|д|%)(?!\w)")]
    private static partial Regex LooseUnit();

    [GeneratedRegex(@"\{\??[\w.]+")]
    private static partial Regex Number();
}
