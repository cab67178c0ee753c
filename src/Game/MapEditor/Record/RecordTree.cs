using System.Diagnostics.CodeAnalysis;
using VL2.Database;

namespace VL2.MapEditor.Record;

/// <summary>The parts of a map's record that somebody looks at: those of the groups that are open, or all that a search finds.</summary>
public sealed class RecordTree
{
    /// <summary>How many parts a search finds at most: nobody reads on to the end of more.</summary>
    private const int MostFound = 200;

    private readonly EditedMap edited;
    private readonly HashSet<string> open = [nameof(MapHeader.mapData)];

    /// <summary>Groups in which the search has found something.</summary>
    private readonly HashSet<string> leading = [];
    private RecordPart[] all;

    public RecordTree(EditedMap edited)
    {
        this.edited = edited;
        Read();
    }

    public List<RecordPart> rows { get; private set; }

    /// <summary>Words of the names or of what stands there. Nothing when all is shown.</summary>
    public string wanted
    {
        get;
        set
        {
            field = value;
            FindRows();
        }
    } = "";

    public bool IsOpen(RecordPart group) => open.Contains(group.path) || leading.Contains(group.path);

    public void Toggle(RecordPart group)
    {
        if (!open.Remove(group.path)) open.Add(group.path);
        FindRows();
    }

    /// <summary>Opens a group, so that what was put into it is seen.</summary>
    public void Open(RecordPart group) => open.Add(group.path);

    /// <summary>Reads the map anew. This has to be called whenever it has another state.</summary>
    [MemberNotNull(nameof(all), nameof(rows))]
    public void Read()
    {
        var (header, map) = edited.state.Read();
        all = [.. RecordPart.GetAll(header, map)];
        FindRows();
    }

    /// <param name="path">Where the part is found, such as "mapData.points.list.3".</param>
    public RecordPart Find(string path) => Find(all, path);

    /// <summary>Changes the like of this part on the map. Armies then look for their ways again.</summary>
    public void Change(RecordPart part, Action<RecordPart> change) => edited.Change((header, map) =>
    {
        change(Find(RecordPart.GetAll(header, map), part.path));
        if (part.path.StartsWith($"{nameof(header.mapData)}.", StringComparison.Ordinal)) map.routes.Forget();
    });

    private static RecordPart Find(IEnumerable<RecordPart> parts, string path)
    {
        var next = parts.First(part => path == part.path || path.StartsWith(part.path + ".", StringComparison.Ordinal));
        return next.path == path ? next : Find(next.GetParts(), path);
    }

    [MemberNotNull(nameof(rows))]
    private void FindRows()
    {
        rows = [];
        leading.Clear();
        foreach (var part in all)
            if (wanted.Length == 0) Add(part);
            else Search(part);
    }

    private void Add(RecordPart part)
    {
        rows.Add(part);
        if (!part.isGroup || !IsOpen(part)) return;
        foreach (var inner in part.GetParts()) Add(inner);
    }

    /// <summary>Looks for the wanted words. What is found can be opened as usual, and the groups around it are open anyway.</summary>
    /// <returns>Whether there is anything.</returns>
    private bool Search(RecordPart part)
    {
        if (rows.Count >= MostFound) return false;
        if (Has(part.name) || (!part.isGroup && Has(PartChoice.GetLabel(part))))
        {
            Add(part);
            return true;
        }
        var place = rows.Count;
        rows.Add(part);
        var isFound = false;
        foreach (var inner in part.GetParts()) isFound |= Search(inner);
        if (isFound) leading.Add(part.path);
        else rows.RemoveAt(place);
        return isFound;

        bool Has(string text) => text.Contains(wanted, StringComparison.OrdinalIgnoreCase);
    }
}
