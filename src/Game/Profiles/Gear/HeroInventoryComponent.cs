using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>The bag of a hero, and all that lies there. A press on a piece tells which it is.</summary>
public class HeroInventoryComponent : WindowComponent
{
    private const float CellGap = 2, CellRadius = 8, LockShare = 0.5f;

    private static readonly Color open = Theme.hollow.WithAlpha(0.28f), closed = Theme.hollow.WithAlpha(0.6f);

    private readonly Dictionary<WornItem, GearPictureComponent> pictures = [];
    private readonly List<(WindowComponent sign, HeroInventoryCellPosition cell)> locks = [];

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

    /// <param name="level">Of the hero. Cells that they can't buy yet say from which on they can.</param>
    public void SetInfo(HeroInventoryGrid grid, int level)
    {
        this.grid = grid;
        ShowPieces();
        foreach (var (sign, _) in locks) RemovePart(sign);
        locks.Clear();
        foreach (var cell in grid.locked) locks.Add((AddPart(MakeLock(cell.Value, level)), cell.Key));
        InvalidateLayout();
    }

    public override bool OnPointerDown(PointerEvent press) => press.button == 0 && FindCell(press) is { } cell && grid.Find(cell) != null;

    public override bool OnPointerClicked(PointerEvent click)
    {
        if (FindCell(click) is not { } cell || grid.Find(cell) is not { } item) return false;
        Pressed?.Invoke(item);
        return true;
    }

    public Rect GetPlace(HeroInventoryCellPosition cell, int rows = 1, int columns = 1)
        => new(cell.column * cellSize, cell.row * cellSize, columns * cellSize, rows * cellSize);

    /// <summary>A piece has just come there.</summary>
    public void ShowArrival(WornItem place) => pictures.GetValueOrDefault(place)?.motion.Hop();

    protected HeroInventoryCellPosition? FindCell(PointerEvent at)
    {
        var place = ToLocal(at.position) / cellSize;
        var cell = new HeroInventoryCellPosition((int)MathF.Floor(place.y), (int)MathF.Floor(place.x));
        return HeroInventoryGrid.IsInside(cell) ? cell : null;
    }

    protected override void ArrangeParts()
    {
        foreach (var (place, picture) in pictures)
            picture.Arrange(GetPlace(new(place.row, place.column), picture.scheme.rows, picture.scheme.columns));
        foreach (var (sign, cell) in locks) sign.Arrange(GetPlace(cell).Inset(cellSize * (1 - LockShare) / 2));
    }

    protected override void Draw(Painter painter)
    {
        for (var row = 0; row < HeroInventoryGrid.Rows; row++)
            for (var column = 0; column < HeroInventoryGrid.Columns; column++)
            {
                var cell = new HeroInventoryCellPosition(row, column);
                painter.Fill(GetPlace(cell).Inset(CellGap), grid.locked.ContainsKey(cell) ? closed : open, CellRadius);
            }
    }

    /// <summary>Pieces that stay keep their pictures, so that these can go on moving.</summary>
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

    private static WindowComponent MakeLock(int fromLevel, int level)
    {
        if (level >= fromLevel) return new ImageComponent { picture = "icon/coin" };
        var text = new TextComponent { role = TextRole.Badge, textAlign = TextAlign.Center, bestFit = true, maxLines = 1 };
        text.SetValue($"{fromLevel}");
        var sign = new Group();
        sign.Add(new ImageComponent { picture = "icon/lock" }); // beside the coins of other cells the number alone would look like a price
        sign.Add(text.Align(Align.Stretch, Align.End));
        return sign;
    }
}
