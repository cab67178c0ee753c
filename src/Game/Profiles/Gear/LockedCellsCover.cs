using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>Covers locked cells of a bag. A single icon shows how all of them are unlocked.</summary>
internal sealed class LockedCellsCover : WindowComponent
{
    private const float SignShare = 0.62f, FoldShare = 0.25f, FoldWidth = 0.4f, HemShare = 0.07f, RodShare = 0.09f;

    /// <summary>The colours of the cloth for cells that can be bought now, of the cloth for all others, and of the seam.</summary>
    private static readonly Color near = Color.Parse("#c9674a"), far = Color.Parse("#8f4a3e"), seam = Color.Parse("#ffe3a3");

    private readonly HeroInventoryCellPosition[] cells;
    private readonly WindowComponent sign;
    private readonly float cellSize;
    private readonly Color color;

    /// <param name="fromLevel">The hero's level at which these cells can be bought; null if they can be bought now.</param>
    public LockedCellsCover(HeroInventoryCellPosition[] cells, int? fromLevel, float cellSize)
    {
        this.cells = cells;
        this.cellSize = cellSize;
        color = fromLevel == null ? near : far;
        sign = Add<WindowComponent>(fromLevel is { } level ? MakeLock(level) : new ImageComponent { picture = "icon/coin" });
    }

    /// <summary>Puts the icon in the middle of the covered cells, or on the first one if the middle isn't covered.</summary>
    protected override void ArrangeParts()
    {
        var middle = new Vector2((float)cells.Average(cell => cell.column + 0.5), (float)cells.Average(cell => cell.row + 0.5));
        if (!cells.Contains(new((int)middle.y, (int)middle.x))) middle = new(cells[0].column + 0.5f, cells[0].row + 0.5f);
        var side = cellSize * SignShare;
        sign.Arrange(new(middle.x * cellSize - side / 2, middle.y * cellSize - side / 2, side, side));
    }

    protected override void Draw(Painter painter)
    {
        foreach (var cell in cells)
        {
            var bounds = new Rect(cell.column * cellSize, cell.row * cellSize, cellSize, cellSize);
            painter.Fill(bounds, color);
            for (var fold = 0f; fold < 1; fold += FoldShare)
                painter.Fill(new(bounds.x + (fold + FoldShare * (1 - FoldWidth)) * cellSize, bounds.y, FoldShare * FoldWidth * cellSize, cellSize),
                    Color.black.WithAlpha(0.14f));
            if (!cells.Contains(new(cell.row - 1, cell.column))) painter.Fill(new(bounds.x, bounds.y, cellSize, RodShare * cellSize), Theme.outline);
            if (!cells.Contains(new(cell.row + 1, cell.column)))
                painter.Fill(new(bounds.x, bounds.yMax - 2 * HemShare * cellSize, cellSize, HemShare * cellSize), seam.WithAlpha(0.7f));
        }
    }

    private static Group MakeLock(int fromLevel)
    {
        var text = new TextComponent { role = TextRole.Badge, textAlign = TextAlign.Center, bestFit = true, maxLines = 1 };
        text.SetValue($"{fromLevel}");
        var sign = new Group();
        sign.Add(new ImageComponent { picture = "icon/lock" }); // without the lock, the number would look like a price
        sign.Add(text.Align(Align.Stretch, Align.End));
        return sign;
    }
}
