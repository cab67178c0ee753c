using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A hero's bag with its items.</summary>
public class HeroInventoryComponent : WindowComponent
{
    private const float CellGap = 2, CellRadius = 8, FrameWidth = 4, FrameGap = 3;

    private static readonly Color open = Theme.hollow.WithAlpha(0.28f);

    private readonly Dictionary<WornItem, GearPictureComponent> pictures = [];
    private readonly List<LockedCellsCover> covers = [];

    public HeroInventoryComponent(float cellSize)
    {
        this.cellSize = cellSize;
        this.Size(HeroInventoryGrid.Columns * cellSize, HeroInventoryGrid.Rows * cellSize);
    }

    public float cellSize { get; }
    public HeroInventoryGrid grid { get; private set; } = new();
    public Action<PlacedItem>? Pressed { get; set; }

    public override string? description => $"bag with {pictures.Count} pieces";

    public override bool takesPointer => true;

    public override bool isSelectable => Pressed != null;

    /// <summary>The cell selected by keyboard or gamepad.</summary>
    protected HeroInventoryCellPosition cursor { get; set; }

    protected virtual bool showsCursor => WindowInput.Selected == this;

    /// <param name="level">The hero's level. Cells that need a higher level show the required one.</param>
    public void SetInfo(HeroInventoryGrid grid, int level)
    {
        this.grid = grid;
        ShowPieces();
        foreach (var cover in covers) RemovePart(cover);
        covers.Clear();
        foreach (var cells in grid.locked.GroupBy(cell => level >= cell.Value ? (int?)null : cell.Value))
            covers.Add(AddPart(new LockedCellsCover([.. cells.Select(cell => cell.Key)], cells.Key, cellSize)));
        InvalidateLayout();
    }

    public override bool OnPointerDown(PointerEvent press) => press.button == 0 && FindCell(press) is { } cell && grid.Find(cell) != null;

    public override bool OnPointerClicked(PointerEvent click) => FindCell(click) is { } cell && Press(cell);

    public override bool OnSubmit() => Press(cursor);

    public override bool OnKey(Key key, bool repeated)
    {
        var next = Step(cursor, key);
        if (next == cursor || !HeroInventoryGrid.IsInside(next)) return false; // not handled, so that the selection can leave the bag
        cursor = next;
        return true;
    }

    public Rect GetCellBounds(HeroInventoryCellPosition cell, int rows = 1, int columns = 1)
        => new(cell.column * cellSize, cell.row * cellSize, columns * cellSize, rows * cellSize);

    /// <summary>Plays the animation for a new item.</summary>
    public void ShowArrival(WornItem item) => pictures.GetValueOrDefault(item)?.motion.Hop();

    protected static HeroInventoryCellPosition Step(HeroInventoryCellPosition from, Key key) => key switch
    {
        Key.Left => new(from.row, from.column - 1),
        Key.Right => new(from.row, from.column + 1),
        Key.Up => new(from.row - 1, from.column),
        Key.Down => new(from.row + 1, from.column),
        _ => from,
    };

    protected HeroInventoryCellPosition? FindCell(PointerEvent at)
    {
        var position = ToLocal(at.position) / cellSize;
        var cell = new HeroInventoryCellPosition((int)MathF.Floor(position.y), (int)MathF.Floor(position.x));
        return HeroInventoryGrid.IsInside(cell) ? cell : null;
    }

    protected override void ArrangeParts()
    {
        foreach (var (item, picture) in pictures)
            picture.Arrange(GetCellBounds(new(item.row, item.column), picture.scheme.rows, picture.scheme.columns));
        foreach (var cover in covers) cover.Arrange(rect);
    }

    protected override void Draw(Painter painter)
    {
        for (var row = 0; row < HeroInventoryGrid.Rows; row++)
            for (var column = 0; column < HeroInventoryGrid.Columns; column++)
            {
                var cell = new HeroInventoryCellPosition(row, column);
                if (!grid.locked.ContainsKey(cell)) painter.Fill(GetCellBounds(cell).Inset(CellGap), open, CellRadius);
            }
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (showsCursor) Frame(painter, cursor, Theme.accent);
    }

    protected void Frame(Painter painter, HeroInventoryCellPosition cell, Color color)
        => painter.Stroke(GetCellBounds(cell).Inset(FrameGap), color, FrameWidth, CellRadius);

    private bool Press(HeroInventoryCellPosition cell)
    {
        if (grid.Find(cell) is not { } item) return false;
        Pressed?.Invoke(item);
        return true;
    }

    /// <summary>Shows all items. An item that hasn't moved keeps its component, so that its animation continues.</summary>
    private void ShowPieces()
    {
        var items = grid.items.ToDictionary(item => item.place);
        foreach (var gone in pictures.Keys.Except(items.Keys).ToArray())
        {
            RemovePart(pictures[gone]);
            pictures.Remove(gone);
        }
        foreach (var (place, item) in items)
        {
            if (pictures.ContainsKey(place)) continue;
            pictures[place] = AddPart(new GearPictureComponent(cellSize));
            pictures[place].SetInfo(item.info, place.rotation);
        }
    }
}
