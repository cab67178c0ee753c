using KX;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Windows.Components;

/// <summary>
/// A list of any length that creates only its visible rows. Rows can differ in height. A row can stay pinned to the upper edge until the next pinned
/// row pushes it away.
/// </summary>
public class ListViewComponent : ScrollComponent
{
    private readonly Dictionary<int, WindowComponent> shown = [];
    private readonly ObjectPool parts;
    private RowHeights heights = new(0, _ => 0);
    private WindowComponent? pinned;
    private Action<WindowComponent, int> fill = (_, _) => { };

    public ListViewComponent() => parts = new(this);

    /// <summary>Creates a row, which is reused for different items.</summary>
    public Func<WindowComponent> template { get; set; } = () => new Group();

    /// <summary>
    /// Returns the template for a row, in lists with several kinds of rows. It has to return the same instance for all rows of a kind, because rows
    /// are reused per template.
    /// </summary>
    public Func<int, Func<WindowComponent>>? templateOf { get; set; }

    public float rowHeight { get; set; } = Theme.rowHeight;

    /// <summary>Whether a row stays at the upper edge while the next ones scroll past.</summary>
    public Func<int, bool>? isPinned { get; set; }

    public int Count { get; private set; }

    /// <summary>The indices of the visible rows.</summary>
    public IEnumerable<int> visibleRows => shown.Keys.Order();

    /// <summary>If no visible row contains anything that can be selected, the list itself can be selected, so that keys can scroll it.</summary>
    public override bool isSelectable => Count > 0 && !shown.Values.Any(row => row.FindAllInChildren<WindowObject>().Any(part => part.isSelectable));

    protected override bool isLayoutIsland => true;

    protected virtual float GetRowHeight(int row) => rowHeight;

    /// <summary>Reads the heights of all rows again after they have changed.</summary>
    protected void MeasureRows() => heights = new(Count, GetRowHeight);

    /// <summary>Shows this many rows. The callback fills a row whenever it comes into view.</summary>
    public void SetItems<T>(int count, Action<T, int> fill) where T : WindowComponent
    {
        Count = count;
        this.fill = (row, index) => fill((T)row, index);
        MeasureRows();
        foreach (var row in shown.Keys.ToArray())
            if (row < count && templateOf == null) fill((T)shown[row], row); // kept, because a button in the row may be pressed right now
            else Release(row);
        InvalidateLayout();
        (parent as WindowObject)?.InvalidateLayout();
    }

    /// <summary>Fills in the visible rows again after their content has changed.</summary>
    public void Refill()
    {
        foreach (var (row, part) in shown) fill(part, row);
    }

    /// <summary>The part that shows a row; null if it isn't visible.</summary>
    public T? GetRow<T>(int row) where T : WindowComponent => shown.GetValueOrDefault(row) as T;

    public override bool OnKey(Key key, bool repeated)
    {
        var turns = key switch
        {
            Key.Up when normalizedPosition.y < 1 => 1,
            Key.Down when normalizedPosition.y > 0 => -1,
            _ => 0,
        };
        if (turns == 0) return base.OnKey(key, repeated);
        return WindowInput.Selected == this && OnScrolled(default, new(0, turns));
    }

    /// <summary>Scrolls the row to the middle, or as close to it as the ends of the list allow.</summary>
    public void MoveToRow(int row, bool atOnce = false)
    {
        var (top, longest) = (heights.Before(row) + GetRowHeight(row) / 2 - size.y / 2, heights.total - size.y);
        if (!atOnce) Reveal(new(0, top, 0, size.y));
        else if (longest > 0) normalizedPosition = new(0, 1 - Math.Clamp(top / longest, 0, 1));
    }

    /// <summary>
    /// Asks for the height of all rows, up to the available height. If the available height is unlimited, asks for at most three rows.
    /// </summary>
    public override Vector2 Measure(Vector2 available) => new(
        float.IsPositiveInfinity(available.x) ? box.minimum.x : available.x,
        MathF.Min(float.IsPositiveInfinity(available.y) ? MathF.Min(3 * rowHeight, maxPreferredHeight) : available.y, heights.total));

    /// <summary>Clips the other rows at the middle of the pinned row, so that they don't show above it.</summary>
    protected override void DrawContent(Painter painter)
    {
        if (pinned == null)
        {
            base.DrawContent(painter);
            return;
        }
        painter.PushClip(new(0, pinned.position.y + pinned.size.y / 2, size.x, size.y));
        for (var i = 0; i < Children.Count - 1; i++) Children[i].DrawTree(painter);
        painter.PopClip();
        pinned.DrawTree(painter);
    }

    protected override void ArrangeParts()
    {
        SetContentSize(new(size.x, heights.total));
        PlaceContent();
    }

    protected override void PlaceContent()
    {
        if (Count == 0 || size.y <= 0) return;
        var (first, last) = (heights.At(offset.y), heights.At(offset.y + size.y));
        var pinnedRow = PinnedRow(first);
        foreach (var row in shown.Keys.ToArray())
            if ((row < first || row > last) && row != pinnedRow) Release(row);
        for (var row = first; row <= last; row++) PlaceRow(row, heights.Before(row) - offset.y);
        pinned = null;
        if (pinnedRow >= 0) PlacePinned(pinnedRow);
    }

    private void PlaceRow(int row, float top)
    {
        if (!shown.TryGetValue(row, out var part))
        {
            shown[row] = part = parts.Spawn(templateOf?.Invoke(row) ?? template);
            fill(part, row);
        }
        part.Place(new(0, top, size.x - (heights.total > size.y ? barRoom : 0), GetRowHeight(row)), Align.Stretch, Align.Stretch);
    }

    private void Release(int row)
    {
        if (shown.Remove(row, out var part)) parts.Despawn(part);
    }

    private int PinnedRow(int first)
    {
        if (isPinned == null) return -1;
        while (first >= 0 && !isPinned(first)) first--;
        return first;
    }

    /// <summary>Places the pinned row at the upper edge. The next pinned row pushes it out of view.</summary>
    private void PlacePinned(int row)
    {
        var next = row + 1;
        while (next < Count && heights.Before(next) - offset.y < GetRowHeight(row) && !isPinned!(next)) next++;
        var pushed = next < Count && isPinned!(next) ? heights.Before(next) - offset.y - GetRowHeight(row) : 0;
        PlaceRow(row, MathF.Max(heights.Before(row) - offset.y, MathF.Min(0, pushed)));
        pinned = shown[row];
        if (Children[^1] != pinned) Add(pinned); // in front of the rows that scroll past
    }
}
