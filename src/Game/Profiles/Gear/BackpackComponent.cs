using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>An open backpack, in which the gear of a hero lies.</summary>
public sealed class BackpackComponent : WindowComponent
{
    /// <summary>The size of cells for which the backpack is as large as painted.</summary>
    private const float UsualCell = 80;

    /// <summary>
    /// How far the picture reaches beyond the cells, and how much of that needs room. Handle, pockets and buckles may lie over what is around it.
    /// </summary>
    private static readonly Sides leather = new(48, 42, 48, 34), room = new(26, 20, 26, 20);

    private readonly float share;

    public BackpackComponent(HeroInventoryComponent bag)
    {
        share = bag.cellSize / UsualCell;
        padding = new(room.left * share, room.top * share, room.right * share, room.bottom * share);
        Add(bag);
    }

    protected override void Draw(Painter painter)
    {
        var beyond = new Sides(leather.left - room.left, leather.top - room.top, leather.right - room.right, leather.bottom - room.bottom);
        var place = new Rect(-beyond.left * share, -beyond.top * share, size.x + beyond.width * share, size.y + beyond.height * share);
        painter.Draw(painter.pictures.Get("gear/backpack"), place, Color.white, Color.white);
    }
}
