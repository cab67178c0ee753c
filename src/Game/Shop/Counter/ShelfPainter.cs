using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Draws small shelves, and the shadows below things.</summary>
internal static class ShelfPainter
{
    /// <summary>The room for a small shelf below and behind the line on which the goods stand.</summary>
    public const float Shelf = 20, BehindShelf = 8;

    /// <summary>The width, height and offset of a shadow, relative to the width of its object.</summary>
    private const float Width = 1.16f, Flatness = 0.17f, Shift = 0.04f;

    private static readonly PlankSurface shelf = new(Theme.wood);

    /// <summary>Draws a small shelf, for things without a counter.</summary>
    public static void DrawShelf(this Painter painter, float floor, float width)
        => painter.Draw(shelf, new(0, floor - BehindShelf, width, BehindShelf + Shelf * 0.8f), Color.white);

    /// <summary>Draws the shadow of a picture that stands on the lower edge of an area.</summary>
    /// <returns>The position and size of the whole picture, whose visible part stands on the lower edge.</returns>
    public static Rect DrawShadow(this Painter painter, Picture picture, Vector2 space)
    {
        var painted = picture.painted;
        var scale = MathF.Min(space.x / painted.width, space.y / painted.height);
        painter.DrawShadow(new Vector2(space.x / 2, space.y), painted.width * scale);
        return new(space.x / 2 - painted.center.x * scale, space.y - painted.yMax * scale, picture.size.x * scale, picture.size.y * scale);
    }

    /// <summary>Draws the shadow of an object, with the light from the upper left.</summary>
    /// <param name="foot">The centre of the object's lower edge.</param>
    public static void DrawShadow(this Painter painter, Vector2 foot, float width)
    {
        var height = width * Flatness;
        var bounds = new Rect(foot.x - width * (Width / 2 - Shift), foot.y - height / 2, width * Width, height);
        painter.Draw(painter.pictures.Get("market/shadow"), bounds, Color.white, Color.white);
    }
}

/// <summary>A picture with a shadow. It stands on the lower edge of the component, and is as large as possible.</summary>
internal sealed class StandingImageComponent : ImageComponent
{
    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        var shown = painter.pictures.Get(picture);
        painter.Draw(shown, painter.DrawShadow(shown, size), color, ownerColor, colorMode);
    }
}

/// <summary>An animated figure with a shadow. It stands on the lower edge of the component, and is as large as possible.</summary>
internal sealed class StandingFigureComponent : WindowComponent
{
    private const float MinSize = 80;

    private readonly HeroFigure figure = new();

    public StandingFigureComponent() => Add(figure);

    public PictureId picture
    {
        get => figure.picture;
        set => figure.picture = value;
    }

    public void Greet() => figure.Greet();

    public override Vector2 Measure(Vector2 available) => new(MinSize, MinSize);

    /// <summary>Does nothing. The position depends on the visible part of the picture, which is known only while drawing.</summary>
    protected override void ArrangeParts() { }

    protected override void Draw(Painter painter)
    {
        var bounds = painter.DrawShadow(painter.pictures.Get(picture), size);
        if (figure.position != bounds.position || figure.size != bounds.size) figure.Arrange(bounds);
    }
}
