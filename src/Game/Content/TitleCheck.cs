using KX.Content.Data;

namespace VL2.Content;

/// <summary>Finds two things with the same title, which players would take for one. Where it is one thing, all use the same key.</summary>
internal sealed class TitleCheck(IEnumerable<string> titlesOfRecords)
{
    private readonly HashSet<string> titles = [.. titlesOfRecords];

    public IEnumerable<DataFault> Run(DataNode table)
        => from member in table.members
           where titles.Contains(member.name) || IsNameOfEvent(table, member.name)
           group member by member.value.text.ToUpperInvariant() into same
           from other in same.DistinctBy(member => member.name).Skip(1)
           select new DataFault(other.value, $"\"{other.name}\" has the same title as \"{same.First().name}\"");

    /// <summary>
    /// Whether a text is the name of an event. No record names these: each event has the texts Event|Name, Event|NameIdea and Event|NameEnd.
    /// </summary>
    private static bool IsNameOfEvent(DataNode table, string key)
        => key.StartsWith("Event|", StringComparison.Ordinal) && table[$"{key}Idea"] != null;
}
