using System.Text.Json;
using KX.Content.Data;
using Stage.Texts;
using VL2.Database.Managers;
using VL2.Library;

namespace VL2.Content;

/// <summary>Looks for texts that stand twice, say nothing, lead nowhere, are shown by nobody, or aren't written as all others.</summary>
public static class TextCheck
{
    /// <param name="titles">The keys of the texts by which records name something.</param>
    public static IEnumerable<DataFault> Run(string folder, IEnumerable<string> usedByRecords, IEnumerable<string> titles)
    {
        DatabaseManager.LoadIfNeeded(); // it has the articles to which texts lead
        var titleCheck = new TitleCheck(titles);
        var unused = TextUse.FindUnused(Localization.keys, usedByRecords).ToHashSet();
        var tables = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal).Select(Parse).OfType<DataNode>().ToArray();
        foreach (var table in tables)
        {
            var wording = new Wording(Parse(Path.Combine(folder, "glossary", Path.GetFileName(table.file))));
            foreach (var (key, text) in table.members)
            {
                var fault = FindFault(table, key, text, unused) ?? wording.FindFault(text.text, (IsOwners(key) ? text : tables[0][key] ?? text).text);
                if (fault != null) yield return new(text, fault);
            }
            foreach (var fault in titleCheck.Run(table)) yield return fault;
        }
    }

    /// <summary>Whether only the owner of a server can know a text, such as an address or a number. Each language has others.</summary>
    private static bool IsOwners(string key) => key.StartsWith("Links|", StringComparison.Ordinal) || key.StartsWith("QQ|", StringComparison.Ordinal);

    private static string? FindFault(DataNode table, string key, DataNode text, HashSet<string> unused)
        => table[key] != text ? $"\"{key}\" stands here twice"
            : text.text.Length == 0 && !IsOwners(key) ? $"\"{key}\" says nothing"
            : LibraryLinks.FindBroken(text.text) is { } target ? $"{target} leads to no article"
            : unused.Remove(key) ? $"Nobody shows \"{key}\"" // once for all languages
            : null;

    /// <summary>Reads a file; null if that can't be read, which whoever loads the texts has reported.</summary>
    private static DataNode? Parse(string file)
    {
        try
        {
            return File.Exists(file) ? DataFile.Parse(File.ReadAllBytes(file), $"content/texts/{Path.GetFileName(file)}") : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
