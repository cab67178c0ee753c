using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>An open backpack with a hero's equipment.</summary>
public sealed class BackpackComponent : WindowComponent
{
    /// <summary>The cell size at which the picture is drawn at its original size.</summary>
    private const float DefaultCellSize = 80;

    /// <summary>
    /// How far the picture extends beyond the cells, and how much of this the layout keeps free. The rest may overlap neighbouring components.
    /// </summary>
    private static readonly Insets leather = new(48, 42, 48, 34), room = new(26, 20, 26, 20);

    private readonly float share;

    public BackpackComponent(HeroInventoryComponent bag)
    {
        share = bag.cellSize / DefaultCellSize;
        padding = new(room.left * share, room.top * share, room.right * share, room.bottom * share);
        Add(bag);
    }

    protected override void Draw(Painter painter)
    {
        var beyond = new Insets(leather.left - room.left, leather.top - room.top, leather.right - room.right, leather.bottom - room.bottom);
        var bounds = new Rect(-beyond.left * share, -beyond.top * share, size.x + beyond.width * share, size.y + beyond.height * share);
        painter.Draw(painter.pictures.Get("gear/backpack"), bounds, Color.white, Color.white);
    }
}
