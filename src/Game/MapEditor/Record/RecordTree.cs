using System.Diagnostics.CodeAnalysis;
using VL2.Database;

namespace VL2.MapEditor.Record;

/// <summary>The visible fields of a map's record: those of the open groups, or the results of a search.</summary>
public sealed class RecordTree
{
    /// <summary>The number of rows after which a search stops.</summary>
    private const int MaxFound = 200;

    private readonly EditedMap edited;
    private readonly HashSet<string> open = [nameof(MapHeader.mapData)];

    /// <summary>The paths of groups that contain search results.</summary>
    private readonly HashSet<string> leading = [];
    private RecordNode[] all;

    public RecordTree(EditedMap edited)
    {
        this.edited = edited;
        Read();
    }

    public List<RecordNode> rows { get; private set; }

    /// <summary>The search text; empty if the player isn't searching.</summary>
    public string wanted
    {
        get;
        set
        {
            field = value;
            FindRows();
        }
    } = "";

    public bool IsOpen(RecordNode group) => open.Contains(group.path) || leading.Contains(group.path);

    public void Toggle(RecordNode group)
    {
        if (!open.Remove(group.path)) open.Add(group.path);
        FindRows();
    }

    /// <summary>Opens a group, so that a new item in it is visible.</summary>
    public void Open(RecordNode group) => open.Add(group.path);

    /// <summary>Reads the map again. Call this after each change of its state.</summary>
    [MemberNotNull(nameof(all), nameof(rows))]
    public void Read()
    {
        var (header, map) = edited.state.Read();
        all = [.. RecordNode.GetAll(header, map)];
        FindRows();
    }

    /// <param name="path">The path of a node, such as "mapData.points.list.3".</param>
    public RecordNode Find(string path) => Find(all, path);

    /// <summary>Applies a change to the corresponding field of the map. If the map's data has changed, the roads are computed again.</summary>
    public void Change(RecordNode node, Action<RecordNode> change) => edited.Change((header, map) =>
    {
        change(Find(RecordNode.GetAll(header, map), node.path));
        if (node.path.StartsWith($"{nameof(header.mapData)}.", StringComparison.Ordinal)) map.routes.Forget();
    });

    private static RecordNode Find(IEnumerable<RecordNode> parts, string path)
    {
        var next = parts.First(node => path == node.path || path.StartsWith(node.path + ".", StringComparison.Ordinal));
        return next.path == path ? next : Find(next.GetParts(), path);
    }

    [MemberNotNull(nameof(rows))]
    private void FindRows()
    {
        rows = [];
        leading.Clear();
        foreach (var node in all)
            if (wanted.Length == 0) Add(node);
            else Search(node);
    }

    private void Add(RecordNode node)
    {
        rows.Add(node);
        if (!node.isGroup || !IsOpen(node)) return;
        foreach (var inner in node.GetParts()) Add(inner);
    }

    /// <summary>Adds a node to the rows if it matches the search, or if it contains matches, which are added as well.</summary>
    /// <returns>Whether anything was found.</returns>
    private bool Search(RecordNode node)
    {
        if (rows.Count >= MaxFound) return false;
        if (Has(node.name) || (!node.isGroup && Has(FieldChoice.GetLabel(node))))
        {
            Add(node);
            return true;
        }
        var place = rows.Count;
        rows.Add(node);
        var isFound = false;
        foreach (var inner in node.GetParts()) isFound |= Search(inner);
        if (isFound) leading.Add(node.path);
        else rows.RemoveAt(place);
        return isFound;

        bool Has(string text) => text.Contains(wanted, StringComparison.OrdinalIgnoreCase);
    }
}
