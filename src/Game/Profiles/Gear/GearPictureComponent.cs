using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A piece of gear on the cells that it covers, in the colour of its rarity.</summary>
public sealed class GearPictureComponent : WindowComponent
{
    private const float CellAlpha = 0.45f, CellRadius = 6, CellGap = 1.5f, QuarterTurn = 90;

    private static readonly Color[] colors =
        [Color.Parse("#b9ab97"), Color.Parse("#7fb255"), Color.Parse("#4f9bd0"), Color.Parse("#a970cf"), Color.Parse("#ffc63a")];

    private readonly float cellSize;
    private HeroInventoryItemInfo? item;
    private int rotation;

    public GearPictureComponent(float cellSize) => this.cellSize = cellSize;

    public override string? description => item == null ? null : $"gear {item.name}";

    public static Color GetColor(HeroInventoryItemRarity rarity) => colors[(int)rarity];

    public void SetInfo(HeroInventoryItemInfo item, int rotation = 0)
    {
        (this.item, this.rotation) = (item, rotation);
        var scheme = item.GetScheme(rotation);
        this.Size(scheme.columns * cellSize, scheme.rows * cellSize);
    }

    protected override void Draw(Painter painter)
    {
        if (item == null) return;
        foreach (var cell in item.GetScheme(rotation).cells)
            painter.Fill(new Rect(cell.column * cellSize, cell.row * cellSize, cellSize, cellSize).Inset(CellGap),
                GetColor(item.rarity).WithAlpha(CellAlpha), CellRadius);
        var (width, height) = (item.GetScheme(0).columns * cellSize, item.GetScheme(0).rows * cellSize);
        painter.Push(Transform2D.From(size / 2, Vector2.one, QuarterTurn * rotation));
        painter.Draw(painter.pictures.Get(item.iconResource), new(-width / 2, -height / 2, width, height), Color.white, Color.white);
        painter.Pop();
    }
}
