using KX;
using Stage.Windows.Layout;

namespace Stage.Windows;

public enum Align { Start, Center, End, Stretch }

/// <summary>How an element wants to be placed by the container that holds it.</summary>
/// <param name="onResized">Called when the element wants another size than before.</param>
public sealed class Box(Action onResized)
{
    /// <summary>A fixed width; not a number where the content decides.</summary>
    public float width { get; set => Change(ref field, value); } = float.NaN;

    /// <summary>A fixed height; not a number where the content decides.</summary>
    public float height { get; set => Change(ref field, value); } = float.NaN;

    public Vector2 minimum { get; set => Change(ref field, value); }

    public Vector2 maximum { get; set => Change(ref field, value); } = new(float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>The share of the room that is left along a row or column; 0 takes only what the element needs.</summary>
    public float grow { get; set => Change(ref field, value); }

    /// <summary>The place across a row or column, or on both axes of a stack.</summary>
    public Align align { get; set; } = Align.Stretch;

    /// <summary>The place from top to bottom, where that differs from <see cref="align"/>.</summary>
    public Align? vertical { get; set; }

    /// <summary>
    /// How many times its usual size the element may have where the player has chosen a larger interface. Without end it grows as the interface does.
    /// </summary>
    public float largest { get; set => Change(ref field, value); } = float.PositiveInfinity;

    /// <summary>Distance to its neighbours.</summary>
    public Sides margin { get; set => Change(ref field, value); }

    /// <summary>Whether nobody needs to ask the content for its size.</summary>
    internal bool isFixed => !float.IsNaN(width) && !float.IsNaN(height);

    /// <summary>
    /// The most that the element itself may have of the room for it and its margin. Where a fixed size finds no room, its content gets by with less.
    /// </summary>
    internal Vector2 RoomWithin(Vector2 available)
    {
        var room = Vector2.Min(Vector2.Max(Vector2.zero, available - margin.size), maximum);
        return Vector2.Min(room, WithFixed(room));
    }

    /// <summary>The room for the element and its margin when its content wants this size.</summary>
    internal Vector2 SizeAround(Vector2 content)
        => Vector2.Max(minimum, Vector2.Min(WithFixed(content), maximum)) + margin.size;

    /// <summary>The element's place in a room that it may not fill.</summary>
    internal Rect Fit(Rect room, Vector2 wanted, Align horizontal, Align vertical)
    {
        var (x, fittingWidth) = Fit(horizontal, room.x, room.width, wanted.x, width, maximum.x);
        var (y, fittingHeight) = Fit(vertical, room.y, room.height, wanted.y, height, maximum.y);
        return new(x, y, fittingWidth, fittingHeight);
    }

    /// <summary>An element that would be stretched beyond its size is centred instead.</summary>
    private static (float start, float length) Fit(Align align, float start, float room, float wanted, float whole, float most)
    {
        if (align == Align.Stretch)
        {
            var length = MathF.Min(room, float.IsNaN(whole) ? most : whole);
            return (start + (room - length) / 2, length);
        }
        wanted = MathF.Min(wanted, room);
        return align switch
        {
            Align.Center => (start + (room - wanted) / 2, wanted),
            Align.End => (start + room - wanted, wanted),
            _ => (start, wanted),
        };
    }

    private Vector2 WithFixed(Vector2 size) => new(float.IsNaN(width) ? size.x : width, float.IsNaN(height) ? size.y : height);

    private void Change<T>(ref T field, T value)
    {
        if (Utilities.Set(ref field, value)) onResized();
    }
}
