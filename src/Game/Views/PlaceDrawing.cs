using KX;
using KX.Content;
using Stage.Drawing;

namespace VL2.Views;

/// <summary>Draws places that go on beyond the frame of their picture, such as those of events.</summary>
public static class PlaceDrawing
{
    /// <summary>What happens at a place stands in this part of its width, at the upper right.</summary>
    private const float Scene = 0.69f;

    /// <summary>Whether a picture shows more than what lies in its frame.</summary>
    public static bool IsPlace(this Painter painter, PictureId picture) => GetPlace(painter, picture).size != painter.pictures.Get(picture).size;

    /// <summary>Fills a rectangle with what happens there.</summary>
    public static void DrawPlace(this Painter painter, PictureId picture, Rect rect, Look look = Look.Normal)
    {
        var place = GetPlace(painter, picture);
        var size = place.size * MathF.Max(rect.width / (Scene * place.size.x), rect.height / place.size.y);
        painter.Draw(place, new(rect.xMax - size.x, rect.y, size.x, size.y), Color.white, Color.white, look);
    }

    private static Picture GetPlace(Painter painter, PictureId picture) => painter.pictures.Get(picture, new(isOpen: true));
}
