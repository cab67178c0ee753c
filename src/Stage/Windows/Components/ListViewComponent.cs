using KX;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Windows.Components;

/// <summary>
/// A list of any number of rows that makes only those that can be seen. Rows may differ in height, and one may stay pinned to the upper edge until
/// the next of its kind pushes it away.
/// </summary>
public class ListViewComponent : ScrollComponent
{
    private readonly Dictionary<int, WindowComponent> shown = [];
    private readonly ObjectPool parts;
    private RowHeights heights = new(0, _ => 0);
    private WindowComponent? pinned;
    private Action<WindowComponent, int> fill = (_, _) => { };

    public ListViewComponent() => parts = new(this);

    /// <summary>Makes a row to be filled again and again.</summary>
    public Func<WindowComponent> template { get; set; } = () => new Group();

    /// <summary>
    /// For rows of several kinds: the template of each, the same whenever it's asked. A row that is free again serves only its kind.
    /// </summary>
    public Func<int, Func<WindowComponent>>? templateOf { get; set; }

    public float rowHeight { get; set; } = Theme.rowHeight;

    /// <summary>Whether a row stays at the upper edge while its followers scroll by.</summary>
    public Func<int, bool>? isPinned { get; set; }

    public int Count { get; private set; }

    /// <summary>The rows that exist right now.</summary>
    public IEnumerable<int> visibleRows => shown.Keys.Order();

    /// <summary>Keys select it as a whole, to scroll it, where its rows can't be selected.</summary>
    public override bool isSelectable
        => Count > 0 && !shown.Values.Any(row => row.FindAllDown<WindowObject>().Any(part => part.isSelectable));

    protected override bool isLayoutIsland => true;

    protected virtual float GetRowHeight(int row) => rowHeight;

    /// <summary>Asks for the heights of all rows, which may be others than before.</summary>
    protected void MeasureRows() => heights = new(Count, GetRowHeight);

    /// <summary>Shows this many rows. The callback fills a row whenever it comes into view.</summary>
    public void SetItems<T>(int count, Action<T, int> fill) where T : WindowComponent
    {
        Count = count;
        this.fill = (row, index) => fill((T)row, index);
        MeasureRows();
        foreach (var row in shown.Keys.ToArray())
            if (row < count && templateOf == null) fill((T)shown[row], row); // somebody may just press it
            else Release(row);
        InvalidateLayout();
        (parent as WindowObject)?.InvalidateLayout();
    }

    /// <summary>Fills in anew what can be seen: the same rows tell something else.</summary>
    public void Refill()
    {
        foreach (var (row, part) in shown) fill(part, row);
    }

    /// <summary>The part that shows a row, if that can be seen.</summary>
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

    /// <summary>Glides until the row is in the middle.</summary>
    public void MoveToRow(int row, bool atOnce = false)
    {
        var (top, longest) = (heights.Before(row) + GetRowHeight(row) / 2 - size.y / 2, heights.total - size.y);
        if (!atOnce) Reveal(new(0, top, 0, size.y));
        else if (longest > 0) normalizedPosition = new(0, 1 - Math.Clamp(top / longest, 0, 1));
    }

    /// <summary>Takes what it gets; where there is no end to that, a few rows, or what is wanted at most.</summary>
    public override Vector2 Measure(Vector2 available) => new(
        float.IsPositiveInfinity(available.x) ? box.minimum.x : available.x,
        MathF.Min(float.IsPositiveInfinity(available.y) ? MathF.Min(3 * rowHeight, mostWanted) : available.y, heights.total));

    /// <summary>The rows that pass below a pinned one end at its middle, so that nothing of them peeps out above it.</summary>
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

    /// <summary>At the upper edge, or pushed above it by the next pinned row.</summary>
    private void PlacePinned(int row)
    {
        var next = row + 1;
        while (next < Count && heights.Before(next) - offset.y < GetRowHeight(row) && !isPinned!(next)) next++;
        var pushed = next < Count && isPinned!(next) ? heights.Before(next) - offset.y - GetRowHeight(row) : 0;
        PlaceRow(row, MathF.Max(heights.Before(row) - offset.y, MathF.Min(0, pushed)));
        pinned = shown[row];
        if (Children[^1] != pinned) Add(pinned); // over the rows that pass below it
    }
}
