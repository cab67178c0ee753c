using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Shop;

/// <summary>Things on a board: whatever is empty around them in their pictures, they stand on their own lower edge, and throw a shadow.</summary>
internal static class Standing
{
    /// <summary>So far a small shelf reaches below the line on which things stand on it, and behind that.</summary>
    public const float Shelf = 20, BehindShelf = 8;

    /// <summary>Of the shadow, beside the width of what throws it.</summary>
    private const float Width = 1.16f, Flatness = 0.17f, Shift = 0.04f;

    private static readonly PlankSurface shelf = new(Theme.wood);

    /// <summary>A small shelf for what stands nowhere else.</summary>
    public static void DrawShelf(this Painter painter, float left, float floor, float width)
        => painter.Draw(shelf, new(left, floor - BehindShelf, width, BehindShelf + Shelf * 0.8f), Color.white);

    /// <summary>Draws the shadow of what fills the middle of a room and stands on its floor.</summary>
    /// <returns>Where its whole picture has to be drawn for that.</returns>
    public static Rect DrawShadow(this Painter painter, Picture picture, Vector2 room)
    {
        var painted = picture.painted;
        var scale = MathF.Min(room.x / painted.width, room.y / painted.height);
        painter.DrawShadow(new Vector2(room.x / 2, room.y), painted.width * scale);
        return new(room.x / 2 - painted.center.x * scale, room.y - painted.yMax * scale, picture.size.x * scale, picture.size.y * scale);
    }

    /// <summary>The light comes from the upper left.</summary>
    /// <param name="foot">The middle of the edge on which it stands.</param>
    public static void DrawShadow(this Painter painter, Vector2 foot, float width)
    {
        var height = width * Flatness;
        var place = new Rect(foot.x - width * (Width / 2 - Shift), foot.y - height / 2, width * Width, height);
        painter.Draw(painter.pictures.Get("market/shadow"), place, Color.white, Color.white);
    }
}
