using System.Text.Json;
using KX.Content.Data;
using Stage.Texts;
using VL2.Database.Managers;
using VL2.Library;

namespace VL2.Content;

/// <summary>Looks for texts that stand twice, say nothing, lead nowhere, or are shown by nobody.</summary>
public static class TextCheck
{
    public static IEnumerable<DataFault> Run(string folder, IEnumerable<string> usedByRecords)
    {
        DatabaseManager.LoadIfNeeded(); // it has the articles to which texts lead
        var unused = TextUse.FindUnused(Localization.keys, usedByRecords).ToHashSet();
        return Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal).Select(Parse).OfType<DataNode>()
            .SelectMany(table => table.members.Select(member => Check(table, member.name, member.value, unused)).OfType<DataFault>());
    }

    private static DataFault? Check(DataNode table, string key, DataNode text, HashSet<string> unused)
        => table[key] != text ? new(text, $"\"{key}\" stands here twice")
            : text.text.Length == 0 ? new(text, $"\"{key}\" says nothing")
            : LibraryLinks.FindBroken(text.text) is { } target ? new(text, $"{target} leads to no article")
            : unused.Remove(key) ? new(text, $"Nobody shows \"{key}\"") // once for all languages
            : null;

    /// <summary>Whoever loads the texts has reported a file that can't be read.</summary>
    private static DataNode? Parse(string file)
    {
        try
        {
            return DataFile.Parse(File.ReadAllBytes(file), $"content/texts/{Path.GetFileName(file)}");
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
