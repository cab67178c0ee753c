using KX.Content;
using KX.Content.Data;
using VL2.Database.Managers;

namespace VL2.Database;

/// <summary>All records with all of their values, including the data of all maps.</summary>
public sealed class AllRecordData
{
    /// <param name="server">The changes of a server's owner; null for the unchanged game.</param>
    public AllRecordData(string folder, ServerContent? server = null)
    {
        loader = new RecordLoader(folder, DatabaseManager.classes, (value, node) => values.Add((value, node)), server);
        foreach (var map in loader.Origins.Keys.OfType<MapHeader>().ToArray()) map.OnLoad(); // adds the map's data to the values
    }

    public RecordLoader loader { get; }

    /// <summary>Each value with the place where it is written.</summary>
    public List<(object value, DataNode node)> values { get; } = [];

    /// <summary>All records and all other values, each with the place where it is written. References to records are left out.</summary>
    public (object value, DataNode node)[] all
        => [.. loader.Origins.Select(entry => ((object)entry.Key, entry.Value)), .. values.Where(entry => entry.value is not DataAsset)];
}
