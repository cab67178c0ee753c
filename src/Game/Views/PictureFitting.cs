using KX;
using KX.Content;
using Stage.Drawing;

namespace VL2.Views;

/// <summary>Draws pictures of places so that they fill an area, and pictures of things over a background.</summary>
public static class PictureFitting
{
    /// <summary>How much of a wide picture's width shows the actual scene, measured from the right edge.</summary>
    private const float Scene = 0.69f;

    /// <summary>Whether a picture fills its whole area. Any other picture shows a thing, which needs a background.</summary>
    public static bool IsPlace(this Painter painter, PictureId picture) => picture.name?.StartsWith("event/") == true || HasMargin(painter, picture);

    /// <summary>Fills a rectangle with the scene of the picture.</summary>
    public static void DrawPlace(this Painter painter, PictureId picture, Rect rect, ColorMode colorMode = ColorMode.Normal)
    {
        var place = GetPlace(painter, picture);
        var shown = HasMargin(painter, picture) ? Scene : 1;
        var size = place.size * MathF.Max(rect.width / (shown * place.size.x), rect.height / place.size.y);
        painter.Draw(place, new(rect.xMax - size.x, rect.y, size.x, size.y), Color.white, Color.white, colorMode);
    }

    /// <summary>
    /// Draws a thing with golden rays and a shadow over an existing background. The thing is as large as fits into the square with this <paramref
    /// name="middle"/> and <paramref name="side"/>, and stands on the square's lower edge.
    /// </summary>
    /// <param name="rect">The area of the background.</param>
    public static void DrawThing(this Painter painter, PictureId picture, Rect rect, Vector2 middle, float side)
    {
        painter.DrawSunburst(rect, middle, 1);
        var shadow = new Vector2(side * 0.8f, side * 0.16f);
        painter.DrawShadow(new(middle.x - shadow.x / 2, middle.y + (side - shadow.y) / 2, shadow.x, shadow.y));
        var thing = painter.pictures.Get(picture);
        var size = thing.size * (side / MathF.Max(thing.size.x, thing.size.y));
        painter.Draw(thing, new(middle.x - size.x / 2, middle.y + side / 2 - size.y, size.x, size.y), Color.white, Color.white);
    }

    private static bool HasMargin(Painter painter, PictureId picture) => GetPlace(painter, picture).size != painter.pictures.Get(picture).size;

    private static Picture GetPlace(Painter painter, PictureId picture) => painter.pictures.Get(picture, new(isOpen: true));
}
