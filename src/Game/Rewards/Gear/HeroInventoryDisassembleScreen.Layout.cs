using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

public sealed partial class HeroInventoryDisassembleScreen
{
    private const float Width = 700, PictureRoom = 170, CardSize = 64;

    private readonly Group place = new() { layout = StackLayout.instance };
    private readonly TextComponent title = new() { role = TextRole.Heading }, rarity = new() { role = TextRole.Strong }, effect = new(),
        descriptionText = new() { role = TextRole.Small };
    private readonly ImageComponent card = new();
    private readonly GearRaritiesComponent rarities = new();
    private readonly GearNeedsComponent needs = new();
    private readonly MergeComponent merge = new();
    private readonly DisassembleComponent disassembly = new();

    private ButtonComponent move = null!, close = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        move = ui.Button(default);
        close = ui.NextButton("Common|Ok");
        var texts = ui.Column(title, rarity, card.Size(CardSize, CardSize).Align(Align.Start), effect, rarities, descriptionText);
        ui.Popup(Width, ui.Row(place.Width(PictureRoom), texts.Grow()), needs, merge, disassembly, ui.Centered(move, close));
        ui.Module(new BackgroundCloseable());
    }
}

/// <summary>The shape of a piece of gear, with the surrounding cells in which it wants neighbours.</summary>
internal sealed class GearShapeComponent : WindowComponent
{
    private const float SignShare = 0.5f;

    private readonly HeroInventoryItemInfo item;
    private readonly RuntimeScheme scheme;
    private readonly Vector2 corner;
    private readonly float cellSize;

    /// <param name="space">The length of the sides of the square into which the picture must fit.</param>
    public GearShapeComponent(HeroInventoryItemInfo item, float space, float largestCell)
    {
        this.item = item;
        scheme = item.GetScheme(0);
        HeroInventoryCellPosition[] all = [.. scheme.cells, .. scheme.stars, .. scheme.diamonds];
        var (top, left) = (all.Min(cell => cell.row), all.Min(cell => cell.column));
        var (rows, columns) = (all.Max(cell => cell.row) - top + 1, all.Max(cell => cell.column) - left + 1);
        cellSize = MathF.Min(largestCell, space / int.Max(rows, columns));
        corner = new(-left * cellSize, -top * cellSize);
        this.Size(columns * cellSize, rows * cellSize);
    }

    public override string description => $"gear {item.name}";

    protected override void Draw(Painter painter)
    {
        GearPictureComponent.Draw(painter, item, rotation: 0, corner, cellSize);
        foreach (var cell in scheme.stars) DrawSign(painter, "icon/dot", cell);
        foreach (var cell in scheme.diamonds) DrawSign(painter, "icon/gem", cell);
    }

    private void DrawSign(Painter painter, KX.Content.PictureId sign, HeroInventoryCellPosition cell)
    {
        var bounds = new Rect(corner.x + cell.column * cellSize, corner.y + cell.row * cellSize, cellSize, cellSize);
        painter.Draw(painter.pictures.Get(sign), bounds.Inset(cellSize * (1 - SignShare) / 2), Color.white, Color.white);
    }
}
