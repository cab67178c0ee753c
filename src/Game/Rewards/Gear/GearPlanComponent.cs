using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A piece of gear, and around it the places where it wants neighbours.</summary>
internal sealed class GearPlanComponent : WindowComponent
{
    private const float SignShare = 0.5f;

    private readonly HeroInventoryItemInfo item;
    private readonly RuntimeScheme scheme;
    private readonly Vector2 corner;
    private readonly float cellSize;

    /// <param name="room">It is as large as it can be in there.</param>
    public GearPlanComponent(HeroInventoryItemInfo item, float room, float largestCell)
    {
        (this.item, scheme) = (item, item.GetScheme(0));
        HeroInventoryCellPosition[] all = [.. scheme.cells, .. scheme.stars, .. scheme.diamonds];
        var (top, left) = (all.Min(cell => cell.row), all.Min(cell => cell.column));
        var (rows, columns) = (all.Max(cell => cell.row) - top + 1, all.Max(cell => cell.column) - left + 1);
        cellSize = MathF.Min(largestCell, room / int.Max(rows, columns));
        corner = new(-left * cellSize, -top * cellSize);
        this.Size(columns * cellSize, rows * cellSize);
    }

    public override string description => $"gear {item.name}";

    protected override void Draw(Painter painter)
    {
        GearPictureComponent.Draw(painter, item, rotation: 0, corner, cellSize);
        foreach (var cell in scheme.stars) DrawSign(painter, "icon/star", cell);
        foreach (var cell in scheme.diamonds) DrawSign(painter, "icon/gem", cell);
    }

    private void DrawSign(Painter painter, KX.Content.PictureId sign, HeroInventoryCellPosition cell)
    {
        var place = new Rect(corner.x + cell.column * cellSize, corner.y + cell.row * cellSize, cellSize, cellSize);
        painter.Draw(painter.pictures.Get(sign), place.Inset(cellSize * (1 - SignShare) / 2), Color.white, Color.white);
    }
}
