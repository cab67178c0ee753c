using KX;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The piece that the player has in their hand, over everything else on the page. Around it lie its stars and diamonds, which light up as soon as the
/// right neighbours are there.
/// </summary>
internal sealed class HandComponent(BagComponent bag) : WindowComponent
{
    private const float FingerLift = 1.3f, UnlitAlpha = 0.35f, SignShare = 0.45f;

    private readonly List<(ImageComponent sign, HeroInventoryCellPosition cell, bool isDiamond)> signs = [];
    private GearPictureComponent? picture;
    private Vector2 middle;
    private int rotation;

    /// <summary>Where the piece lay in the bag; none for one that nobody wore.</summary>
    private WornItem? origin;
    private bool isDragged;

    public HeroInventoryItemInfo? held => bag.inventory?.held;

    /// <summary>Whether the player drags a piece that the hero wears. If they let go of it beside the bag, it is taken off.</summary>
    public bool canTakeOff => isDragged && held != null && origin != null;

    /// <summary>Where the piece would lie; null beside the bag.</summary>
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

    /// <summary>The pointer looks through the hand for what lies below.</summary>
    protected override bool partsTakePointer => false;

    /// <summary>Takes a piece that nobody wears.</summary>
    public bool Take(HeroInventoryItemInfo item) => bag.inventory!.Take(item) && Begin(null);

    /// <summary>Takes a piece out of the bag.</summary>
    public bool Take(PlacedItem item) => bag.inventory!.Take(item) && Begin(item.place);

    /// <summary>Lets the piece follow the pointer. Under a finger it hangs above, or the finger would hide it.</summary>
    public void Follow(PointerEvent at)
    {
        isDragged = true;
        MoveTo(at.position - new Vector2(0, at.pointer == 0 ? 0 : bag.cellSize * FingerLift));
    }

    /// <summary>Brings the piece to the cells of which this is the upper left one.</summary>
    public void MoveTo(HeroInventoryCellPosition cell)
    {
        var scheme = held!.GetScheme(rotation);
        cell = new(
            int.Clamp(cell.row, 0, HeroInventoryGrid.Rows - scheme.rows),
            int.Clamp(cell.column, 0, HeroInventoryGrid.Columns - scheme.columns));
        var target = bag.GetPlace(cell, scheme.rows, scheme.columns);
        MoveTo(bag.placeOnStage.position + target.center);
    }

    /// <summary>Lets keys lead the piece from now on.</summary>
    public void Guide() => bag.Guide();

    public void Turn()
    {
        if (held == null) return;
        rotation = (rotation + 1) & 3;
        Sound.Play(Theme.dragSound);
        Show();
    }

    /// <summary>Lays the piece down. Where it can't lie it goes to the other pieces that nobody wears.</summary>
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

    /// <summary>Empties the hand: the piece lies where it was before. The server can have taken it out of the hand already.</summary>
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
        var (target, pushed) = (place, place == null ? [] : bag.grid.FindInWay(place).ToArray());
        var count = target == null ? null : new StarCount([.. bag.grid.items.Except(pushed), target]);
        foreach (var (sign, cell, isDiamond) in signs)
        {
            var at = target == null ? default : new HeroInventoryCellPosition(target.place.row + cell.row, target.place.column + cell.column);
            var isLit = count != null && (isDiamond ? count.IsCovered(target!, at) : count.IsLit(target!, at));
            sign.color = Color.white.WithAlpha(isLit ? 1 : UnlitAlpha);
        }
    }
}
