using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Things on a board: whatever is empty around them in their pictures, they stand on their own lower edge, and throw a shadow.</summary>
internal static class Standing
{
    /// <summary>How far a small shelf reaches below the line on which things stand, and how far behind it.</summary>
    public const float Shelf = 20, BehindShelf = 8;

    /// <summary>The width, height and shift of a shadow, in parts of the width of what throws it.</summary>
    private const float Width = 1.16f, Flatness = 0.17f, Shift = 0.04f;

    private static readonly PlankSurface shelf = new(Theme.wood);

    /// <summary>A small shelf for what stands nowhere else.</summary>
    public static void DrawShelf(this Painter painter, float floor, float width)
        => painter.Draw(shelf, new(0, floor - BehindShelf, width, BehindShelf + Shelf * 0.8f), Color.white);

    /// <summary>Draws the shadow of what fills the middle of a room and stands on its floor.</summary>
    /// <returns>Where the whole picture has to be drawn, so that its painted part stands on the floor.</returns>
    public static Rect DrawShadow(this Painter painter, Picture picture, Vector2 room)
    {
        var painted = picture.painted;
        var scale = MathF.Min(room.x / painted.width, room.y / painted.height);
        painter.DrawShadow(new Vector2(room.x / 2, room.y), painted.width * scale);
        return new(room.x / 2 - painted.center.x * scale, room.y - painted.yMax * scale, picture.size.x * scale, picture.size.y * scale);
    }

    /// <summary>Draws the shadow of something in the light that comes from the upper left.</summary>
    /// <param name="foot">The middle of the lower edge of whatever throws the shadow.</param>
    public static void DrawShadow(this Painter painter, Vector2 foot, float width)
    {
        var height = width * Flatness;
        var place = new Rect(foot.x - width * (Width / 2 - Shift), foot.y - height / 2, width * Width, height);
        painter.Draw(painter.pictures.Get("market/shadow"), place, Color.white, Color.white);
    }
}

/// <summary>A thing that stands on a board, as large as its place allows.</summary>
internal sealed class StandingImageComponent : ImageComponent
{
    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        var shown = painter.pictures.Get(picture);
        painter.Draw(shown, painter.DrawShadow(shown, size), color, ownerColor, look);
    }
}

/// <summary>Somebody on a counter, who moves and is as large as the goods beside them.</summary>
internal sealed class StandingFigureComponent : WindowComponent
{
    private const float Least = 80;

    private readonly HeroFigure figure = new();

    public StandingFigureComponent() => Add(figure);

    public PictureId picture
    {
        get => figure.picture;
        set => figure.picture = value;
    }

    public void Greet() => figure.Greet();

    public override Vector2 Measure(Vector2 available) => new(Least, Least);

    /// <summary>Leaves the figure alone: its place follows from how much of the picture is painted, which is known only while drawing.</summary>
    protected override void ArrangeParts() { }

    protected override void Draw(Painter painter)
    {
        var place = painter.DrawShadow(painter.pictures.Get(picture), size);
        if (figure.position != place.position || figure.size != place.size) figure.Arrange(place);
    }
}
