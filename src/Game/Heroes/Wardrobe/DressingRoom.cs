/*
 * Draws the room behind the wardrobe page and a mirror in it that reflects the selected look.
 * DressingRoom supplies the picture, measures and colors of the room to its base class and passes
 * the look on to the Mirror it has placed. The mirror then paints its frame, the flipped look and
 * the shine in that order.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The room in which heroes try on looks, with a mirror.</summary>
internal sealed class DressingRoom : IndoorBackground
{
    private readonly Mirror mirror;

    public DressingRoom(WindowObject free) : base(free) => mirror = Place(new Mirror { position = new(604, 384) });

    /// <summary>The picture of the look that is tried on.</summary>
    public PictureId look { set => mirror.look = value; }

    protected override PictureId picture => "wardrobe/room";
    protected override Rect heart => new(580, 350, 840, 580);
    protected override float floorLine => 776;
    protected override Color wall { get; } = Color.Parse("#7fa39b");
    protected override Color floor { get; } = Color.Parse("#a8774a");
}

/// <summary>Shows the mirrored picture of the hero.</summary>
internal sealed class Mirror : Node
{
    private const float Radius = 74, Side = 214;

    /// <summary>The area of the glass in the mirror's picture.</summary>
    private static readonly Rect glass = new(37, 36, 146, 296);

    private static readonly Color dim = Color.Parse("#d5e4e4"), shine = Color.white.WithAlpha(0.28f);

    public PictureId look { get; set; }

    protected override void Draw(Painter painter)
    {
        var frame = painter.pictures.Get("wardrobe/mirror");
        painter.Draw(frame, new(0, 0, frame.size.x, frame.size.y), Color.white, Color.white);
        // Without a look, only the frame is drawn. Returning before the pushes keeps them paired
        // with the pops below.
        if (look.isEmpty) return;
        painter.PushClip(glass, Radius);
        // Moves the origin to the middle of the glass's bottom edge, here (110, 332), and flips x.
        // The look then spans x from 3 to 217, and the clip cuts it to the glass, from 37 to 183.
        painter.Push(Transform2D.From(new(glass.center.x, glass.yMax), new(-1, 1), 0));
        painter.Draw(painter.pictures.Get(look), new(-Side / 2, -Side, Side, Side), dim, Color.white);
        painter.Pop();
        painter.Line([new(glass.x + 20, glass.y + 150), new(glass.x + 110, glass.y + 20)], shine, 16);
        painter.Line([new(glass.x + 34, glass.y + 172), new(glass.x + 134, glass.y + 28)], shine, 6);
        painter.PopClip();
    }
}
