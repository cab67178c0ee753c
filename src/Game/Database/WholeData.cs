using KX.Content;
using KX.Content.Data;
using VL2.Database.Managers;

namespace VL2.Database;

/// <summary>
/// All records with every value in them, for those who look for something there. Maps are built as well, since what is read only for a battle could
/// hide it.
/// </summary>
public sealed class WholeData
{
    /// <param name="server">What the owner of a server has changed; null for the game as it comes.</param>
    public WholeData(string folder, ServerContent? server = null)
    {
        loader = new RecordLoader(folder, DatabaseManager.classes, (value, node) => values.Add((value, node)), server);
        foreach (var map in loader.Origins.Keys.OfType<MapHeader>().ToArray()) map.OnLoad(); // adds its parts
    }

    public RecordLoader loader { get; }

    /// <summary>Each value with the place where it is written.</summary>
    public List<(object value, DataNode node)> values { get; } = [];

    /// <summary>All records and their parts, each with the place where it is written, and not where others name it.</summary>
    public (object value, DataNode node)[] all
        => [.. loader.Origins.Select(entry => ((object)entry.Key, entry.Value)), .. values.Where(entry => entry.value is not DataAsset)];
}
