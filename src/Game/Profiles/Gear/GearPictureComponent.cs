using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>The picture of an item of equipment. The cells behind it have the colour of the item's rarity.</summary>
public sealed class GearPictureComponent : WindowComponent
{
    private const float CellAlpha = 0.45f, CellRadius = 6, CellGap = 1.5f, QuarterTurn = 90, CardShare = 0.5f;

    private static readonly Color[] colors =
        [Color.Parse("#b9ab97"), Color.Parse("#7fb255"), Color.Parse("#4f9bd0"), Color.Parse("#a970cf"), Color.Parse("#ffc63a")];

    private readonly float cellSize;
    private HeroInventoryItemInfo? item;
    private int rotation;

    public GearPictureComponent(float cellSize) => this.cellSize = cellSize;

    /// <summary>Creates the picture of an item, as large as possible within the given space and the largest cell size.</summary>
    public static GearPictureComponent Fit(HeroInventoryItemInfo item, float space, float largestCell)
    {
        var scheme = item.GetScheme(0);
        var picture = new GearPictureComponent(MathF.Min(largestCell, space / int.Max(scheme.rows, scheme.columns)));
        picture.SetInfo(item);
        return picture;
    }

    public override string? description => item == null ? null : $"gear {item.name}";

    public RuntimeScheme scheme => item!.GetScheme(rotation);

    public static Color GetColor(HeroInventoryItemRarity rarity) => colors[(int)rarity];

    public void SetInfo(HeroInventoryItemInfo item, int rotation = 0)
    {
        (this.item, this.rotation) = (item, rotation);
        this.Size(scheme.columns * cellSize, scheme.rows * cellSize);
    }

    /// <param name="corner">The upper left corner of the item's rotated shape.</param>
    public static void Draw(Painter painter, HeroInventoryItemInfo item, int rotation, Vector2 corner, float cellSize)
    {
        var scheme = item.GetScheme(rotation);
        foreach (var cell in scheme.cells)
            painter.Fill(new Rect(corner.x + cell.column * cellSize, corner.y + cell.row * cellSize, cellSize, cellSize).Inset(CellGap),
                GetColor(item.rarity).WithAlpha(CellAlpha), CellRadius);
        var (width, height) = (item.GetScheme(0).columns * cellSize, item.GetScheme(0).rows * cellSize);
        var middle = corner + new Vector2(scheme.columns, scheme.rows) * (cellSize / 2);
        painter.Push(Transform2D.From(middle, Vector2.one, QuarterTurn * rotation));
        painter.Draw(painter.pictures.Get(item.iconResource), new(-width / 2, -height / 2, width, height), Color.white, Color.white);
        painter.Pop();
        if (GearText.GetCardIcon(item) is not { isEmpty: false } card) return;
        var side = cellSize * CardShare; // forged items for the same slot have the same picture, so their card is shown, too
        painter.Draw(painter.pictures.Get(card), new(corner.x, corner.y + scheme.rows * cellSize - side, side, side), Color.white, Color.white);
    }

    /// <summary>Draws an item without its cells, scaled to fit into a rectangle.</summary>
    public static void DrawPicture(Painter painter, HeroInventoryItemInfo item, Rect bounds)
    {
        var scheme = item.GetScheme(0);
        var cell = MathF.Min(bounds.width, bounds.height) / int.Max(scheme.columns, scheme.rows);
        var size = new Vector2(scheme.columns, scheme.rows) * cell;
        painter.Draw(painter.pictures.Get(item.iconResource), new(bounds.center.x - size.x / 2, bounds.center.y - size.y / 2, size.x, size.y),
            Color.white, Color.white);
    }

    protected override void Draw(Painter painter)
    {
        if (item != null) Draw(painter, item, rotation, Vector2.zero, size.x / scheme.columns);
    }
}
