using KX;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The piece that the player is holding, drawn above everything else on the page. Its stars and diamonds light up over suitable neighbours.
/// </summary>
internal sealed class DraggedGearComponent(BagComponent bag) : WindowComponent
{
    private const float FingerLift = 1.3f, UnlitAlpha = 0.35f, SignShare = 0.45f;

    private readonly List<(ImageComponent sign, HeroInventoryCellPosition cell, bool isDiamond)> signs = [];
    private GearPictureComponent? picture;
    private Vector2 middle;
    private int rotation;

    /// <summary>The former position of the piece in the bag; null if the piece comes from the storage.</summary>
    private WornItem? origin;
    private bool isDragged;

    public HeroInventoryItemInfo? held => bag.inventory?.held;

    /// <summary>Whether the player is dragging a piece that was in the bag. Releasing it outside of the bag moves it to the storage.</summary>
    public bool canTakeOff => isDragged && held != null && origin != null;

    /// <summary>The held piece with its current position in the bag's grid; null if no piece is held over the bag.</summary>
    public PlacedItem? place
    {
        get
        {
            if (held is not { } item) return null;
            var scheme = item.GetScheme(rotation);
            var corner = bag.ToLocal(middle) / bag.cellSize - new Vector2(scheme.columns, scheme.rows) / 2;
            var (row, column) = ((int)MathF.Round(corner.y), (int)MathF.Round(corner.x));
            var isNear = row > -scheme.rows && row < HeroInventoryGrid.Rows && column > -scheme.columns && column < HeroInventoryGrid.Columns;
            return isNear ? new(item, new(item.clientId, row, column, rotation)) : null;
        }
    }

    /// <summary>The pointer ignores the held piece and reaches what is below.</summary>
    protected override bool partsTakePointer => false;

    /// <summary>Picks up a piece from the storage.</summary>
    public bool Take(HeroInventoryItemInfo item) => bag.inventory!.Take(item) && Begin(null);

    /// <summary>Picks up a piece from the bag.</summary>
    public bool Take(PlacedItem item) => bag.inventory!.Take(item) && Begin(item.place);

    /// <summary>Moves the piece with the pointer. With a finger, the piece is drawn further up, so that the finger doesn't cover it.</summary>
    public void Follow(PointerEvent at)
    {
        isDragged = true;
        MoveTo(at.position - new Vector2(0, at.pointer == 0 ? 0 : bag.cellSize * FingerLift));
    }

    /// <summary>Moves the upper left corner of the piece to a cell, but keeps the whole piece inside the bag.</summary>
    public void MoveTo(HeroInventoryCellPosition cell)
    {
        var scheme = held!.GetScheme(rotation);
        cell = new(
            int.Clamp(cell.row, 0, HeroInventoryGrid.Rows - scheme.rows),
            int.Clamp(cell.column, 0, HeroInventoryGrid.Columns - scheme.columns));
        var target = bag.GetCellBounds(cell, scheme.rows, scheme.columns);
        MoveTo(bag.placeOnStage.position + target.center);
    }

    /// <summary>Switches to moving the piece with keys.</summary>
    public void MoveByKeys() => bag.MoveByKeys();

    public void Turn()
    {
        if (held == null) return;
        rotation = (rotation + 1) & 3;
        Sound.Play(Theme.dragSound);
        Show();
    }

    /// <summary>Puts the piece into the bag. If it isn't over the bag or doesn't fit, it goes to the storage.</summary>
    public void Drop()
    {
        if (held == null)
        {
            End();
            return;
        }
        var target = place;
        var error = target == null ? HeroInventoryError.None : bag.inventory!.Drop(target.place);
        if (target == null) bag.inventory!.CancelDrag();
        Sound.Play(error == HeroInventoryError.None ? Theme.dropSound : Theme.deniedSound);
        End();
        if (target == null || error != HeroInventoryError.None) return;
        bag.ShowArrival(target.place);
        bag.Arrived?.Invoke(target.info);
    }

    /// <summary>Returns the piece to where the player took it from.</summary>
    public void Cancel()
    {
        if (held != null && origin is { } before) bag.inventory!.Drop(before);
        else if (held != null) bag.inventory!.CancelDrag();
        End();
    }

    protected override void ArrangeParts()
    {
        if (picture == null) return;
        var (scheme, size) = (picture.scheme, bag.cellSize);
        var corner = ToLocal(middle) - new Vector2(scheme.columns, scheme.rows) * (size / 2);
        picture.Arrange(new(corner.x, corner.y, scheme.columns * size, scheme.rows * size));
        foreach (var (sign, cell, _) in signs)
            sign.Arrange(new Rect(corner.x + cell.column * size, corner.y + cell.row * size, size, size).Inset(size * (1 - SignShare) / 2));
    }

    private bool Begin(WornItem? origin)
    {
        (this.origin, rotation, isDragged) = (origin, origin?.rotation ?? 0, false);
        Sound.Play(Theme.dragSound);
        Show();
        return true;
    }

    private void MoveTo(Vector2 middle)
    {
        this.middle = middle;
        Light();
        ArrangeParts();
    }

    private void Show()
    {
        End();
        picture = AddPart(new GearPictureComponent(bag.cellSize));
        picture.SetInfo(held!, rotation);
        foreach (var cell in picture.scheme.stars) signs.Add((AddPart(new ImageComponent { picture = "icon/dot" }), cell, false));
        foreach (var cell in picture.scheme.diamonds) signs.Add((AddPart(new ImageComponent { picture = "icon/gem" }), cell, true));
        Light();
        ArrangeParts();
    }

    private void End()
    {
        if (picture == null) return;
        RemovePart(picture);
        foreach (var (sign, _, _) in signs) RemovePart(sign);
        signs.Clear();
        picture = null;
    }

    private void Light()
    {
        if (picture == null) return;
        var (target, pushed) = (place, place == null ? [] : bag.grid.FindDisplaced(place).ToArray());
        var count = target == null ? null : new StarCount([.. bag.grid.items.Except(pushed), target]);
        foreach (var (sign, cell, isDiamond) in signs)
        {
            var at = target == null ? default : new HeroInventoryCellPosition(target.place.row + cell.row, target.place.column + cell.column);
            var isLit = count != null && (isDiamond ? count.IsCovered(target!, at) : count.IsLit(target!, at));
            sign.color = Color.white.WithAlpha(isLit ? 1 : UnlitAlpha);
        }
    }
}
