using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A bag that the player can arrange, by dragging pieces or by moving them with keys or a gamepad.</summary>
internal sealed class BagComponent : HeroInventoryComponent
{
    private const float MarkSize = 28;

    /// <summary>The pieces that are marked because they can be merged.</summary>
    private PlacedItem[] mergeable = [];

    public BagComponent(float cellSize) : base(cellSize) => draggedGear = new(this);

    public DraggedGearComponent draggedGear { get; }
    public ProfileHeroInventory? inventory { get; private set; }

    /// <summary>Called when the player presses a locked cell.</summary>
    public Action<HeroInventoryCellPosition>? CellPressed { get; set; }

    /// <summary>Called when the player has put a piece into the bag.</summary>
    public Action<HeroInventoryItemInfo>? Arrived { get; set; }

    protected override bool showsCursor => base.showsCursor && draggedGear.place == null;

    /// <summary>The piece at the cursor, if the bag is selected.</summary>
    public PlacedItem? selected => WindowInput.Selected == this ? grid.Find(cursor) : null;

    public void SetInfo(ProfileHero hero)
    {
        inventory = hero.heroInventory;
        if (draggedGear.held == null) draggedGear.Cancel(); // removes the picture of a piece that isn't held any more
        SetInfo(inventory.grid, hero.level);
        mergeable = [.. grid.items.Where(item => !item.isPermanent && HeroInventoryManager.CanMerge(hero, item.info))];
    }

    /// <summary>Starts moving the held piece with keys, from the current cursor.</summary>
    public void MoveByKeys()
    {
        WindowInput.Select(this);
        draggedGear.MoveTo(cursor);
    }

    public override bool OnPointerDown(PointerEvent press)
        => press.button == 0 && draggedGear.held == null && FindCell(press) is { } cell && (grid.Find(cell) != null || grid.locked.ContainsKey(cell));

    public override bool OnPointerClicked(PointerEvent click)
    {
        if (FindCell(click) is not { } cell || !grid.locked.ContainsKey(cell)) return base.OnPointerClicked(click);
        CellPressed?.Invoke(cell);
        return true;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (FindCell(press) is not { } cell || grid.Find(cell) is not { } item || !draggedGear.Take(item)) return false;
        draggedGear.Follow(move);
        return true;
    }

    public override void OnDragged(PointerEvent move) => draggedGear.Follow(move);

    public override void OnDragEnd(PointerEvent release) => draggedGear.Drop();

    public override void OnPointerCancelled(PointerEvent press) => draggedGear.Cancel();

    /// <summary>Puts down the held piece. If there is none, picks up the piece at the cursor, or presses the locked cell there.</summary>
    public override bool OnSubmit()
    {
        if (draggedGear.held != null) draggedGear.Drop();
        else if (grid.locked.ContainsKey(cursor)) CellPressed?.Invoke(cursor);
        else if (grid.Find(cursor) is { } item && draggedGear.Take(item))
            draggedGear.MoveTo(new HeroInventoryCellPosition(item.place.row, item.place.column));
        else return false;
        return true;
    }

    public override bool OnKey(Key key, bool repeated)
    {
        if (draggedGear.held == null) return base.OnKey(key, repeated);
        if (key == Key.Escape)
        {
            draggedGear.Cancel();
            return true;
        }
        var from = draggedGear.place is { } held ? new HeroInventoryCellPosition(held.place.row, held.place.column) : cursor;
        var next = Step(from, key);
        if (next == from) return false;
        draggedGear.MoveTo(next);
        if (HeroInventoryGrid.IsInside(next)) cursor = next;
        return true;
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        foreach (var piece in mergeable)
        {
            var corner = GetCellBounds(piece.cells[0]);
            painter.Draw(painter.pictures.Get("sign/upgrade"), new(corner.x, corner.y, MarkSize, MarkSize), Color.white, Color.white);
        }
        if (draggedGear.held is { } item && grid.FindSameSlot(item) is { } rival) Frame(painter, rival, Theme.accent);
        if (draggedGear.place is { } held) DrawTarget(painter, held);
    }

    /// <summary>
    /// Highlights the cells under the held piece: green if the piece fits, yellow if it would push out other pieces, and red if it can't be placed.
    /// </summary>
    private void DrawTarget(Painter painter, PlacedItem held)
    {
        var color = grid.Check(held) != HeroInventoryError.None ? Theme.bad : grid.FindDisplaced(held).Any() ? Theme.accent : Theme.good;
        Frame(painter, held, color);
    }

    private void Frame(Painter painter, PlacedItem item, Color color)
    {
        foreach (var cell in item.cells.Where(HeroInventoryGrid.IsInside)) Frame(painter, cell, color);
    }
}
