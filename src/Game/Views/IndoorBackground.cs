using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Views;

/// <summary>A room as the background of a page. Its most important part is placed in the area that the panels leave free.</summary>
/// <param name="free">The element whose area the panels leave free.</param>
internal abstract class IndoorBackground(WindowObject free) : Node
{
    private const float Closest = 1.5f;

    /// <summary>How far the colours around the picture overlap it, to hide the seam at its edge.</summary>
    private const float Seam = 1;

    private readonly Node room = new();

    protected abstract PictureId picture { get; }

    /// <summary>The part of the picture that has to be visible, in units of the picture.</summary>
    protected abstract Rect heart { get; }
    protected abstract float floorLine { get; }

    /// <summary>The colours that continue the room beyond the edges of its picture.</summary>
    protected abstract Color wall { get; }
    protected abstract Color floor { get; }

    /// <summary>Adds something to the room, with a position in the units of the picture.</summary>
    protected T Place<T>(T thing) where T : Node
    {
        if (room.parent == null) Add(room).Add(new LandscapeSprite(picture));
        return room.Add(thing);
    }

    protected override void Draw(Painter painter)
    {
        var toRoom = worldTransform.Inverse();
        var bounds = free.placeOnStage;
        var (corner, end) = (toRoom.Apply(bounds.position), toRoom.Apply(bounds.position + bounds.size));
        var scale = float.Clamp(MathF.Min((end.x - corner.x) / heart.width, (end.y - corner.y) / heart.height), 0.1f, Closest);
        room.scale = Vector2.one * scale;
        room.position = new((corner.x + end.x) / 2 - heart.center.x * scale, end.y - heart.yMax * scale);
        var seen = painter.pictures.Get(picture).size * scale;
        FillAround(painter, new Rect(room.position.x, room.position.y, seen.x, seen.y).Inset(Seam), room.position.y + floorLine * scale);
    }

    /// <summary>Fills the page around the picture, but not behind it, because the colours would show through while the picture fades in.</summary>
    private void FillAround(Painter painter, Rect seen, float line)
    {
        Fill(painter, 0, 0, size.x, seen.y, wall);
        Fill(painter, 0, seen.yMax, size.x, size.y, floor);
        Fill(painter, 0, seen.y, seen.x, line, wall);
        Fill(painter, 0, line, seen.x, seen.yMax, floor);
        Fill(painter, seen.xMax, seen.y, size.x, line, wall);
        Fill(painter, seen.xMax, line, size.x, seen.yMax, floor);
    }

    /// <summary>Fills the area between two corners, unless it is empty.</summary>
    private static void Fill(Painter painter, float left, float top, float right, float bottom, Color color)
    {
        if (right > left && bottom > top) painter.Fill(new(left, top, right - left, bottom - top), color);
    }
}
