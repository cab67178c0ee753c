using KX;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>Shows a world of nodes within an area of the screen. In the world y grows upwards, on the screen downwards.</summary>
public class Camera : Node
{
    public Camera() => world = Add(new Node { name = "world", sortsByDepth = true });

    /// <summary>Everything seen through the camera.</summary>
    public Node world { get; }

    /// <summary>The place in the world at the middle of the view.</summary>
    public Vector2 center { get; set; }

    /// <summary>Half the height of the visible part of the world.</summary>
    public float orthographicSize { get; set; } = 360;

    /// <summary>The current offset of the view from <see cref="center"/>, in world units.</summary>
    public Vector2 shake { get; set; }

    /// <summary>Screen units per world unit.</summary>
    public float zoom => orthographicSize > 0 ? size.y / (2 * orthographicSize) : 0;

    /// <summary>The part of the world in view, not counting <see cref="shake"/>.</summary>
    public Rect view
    {
        get
        {
            var half = new Vector2(size.y > 0 ? orthographicSize * size.x / size.y : 0, orthographicSize);
            return new Rect(center.x - half.x, center.y - half.y, 2 * half.x, 2 * half.y);
        }
    }

    /// <summary>Converts from the world to the root node's space, which is the screen.</summary>
    public Vector2 WorldToScreen(Vector2 point)
    {
        Aim();
        return world.worldTransform.Apply(point);
    }

    public Vector2 ScreenToWorld(Vector2 point)
    {
        Aim();
        return world.worldTransform.Inverse().Apply(point);
    }

    protected override void DrawChildren(Painter painter)
    {
        Aim();
        painter.PushClip(rect);
        base.DrawChildren(painter);
        painter.PopClip();
    }

    /// <summary>Moves and scales the world to match <see cref="center"/>, <see cref="shake"/> and <see cref="zoom"/>.</summary>
    private void Aim()
    {
        world.scale = new(zoom, -zoom);
        var seen = center + shake;
        world.position = rect.center - new Vector2(seen.x * zoom, -seen.y * zoom);
    }
}
