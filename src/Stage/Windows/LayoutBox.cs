using KX;
using Stage.Windows.Layout;

namespace Stage.Windows;

public enum Align { Start, Center, End, Stretch }

/// <summary>The layout properties of an element, which its container reads.</summary>
/// <param name="onResized">Called when a property changes that can affect the element's size.</param>
public sealed class LayoutBox(Action onResized)
{
    /// <summary>The fixed width; NaN for none.</summary>
    public float width { get; set => Change(ref field, value); } = float.NaN;

    /// <summary>The fixed height; NaN for none.</summary>
    public float height { get; set => Change(ref field, value); } = float.NaN;

    public Vector2 minimum { get; set => Change(ref field, value); }

    public Vector2 maximum { get; set => Change(ref field, value); } = new(float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>The element's share of the free space along a row or column. With 0 the element gets only the space that it needs.</summary>
    public float grow { get; set => Change(ref field, value); }

    /// <summary>The alignment across a row or column. In a stack or grid it applies to both axes.</summary>
    public Align align { get; set; } = Align.Stretch;

    /// <summary>The vertical alignment, if it differs from <see cref="align"/>.</summary>
    public Align? vertical { get; set; }

    /// <summary>The element grows with the interface size that the player has chosen, but at most by this factor. Infinity means no limit.</summary>
    public float largest { get; set => Change(ref field, value); } = float.PositiveInfinity;

    /// <summary>The space around the element.</summary>
    public Insets margin { get; set => Change(ref field, value); }

    /// <summary>Whether the size is fixed, so that the content needn't be measured.</summary>
    internal bool isFixed => !float.IsNaN(width) && !float.IsNaN(height);

    /// <summary>The largest size that the element can have in the available space, without its margin.</summary>
    internal Vector2 RoomWithin(Vector2 available)
    {
        var room = Vector2.Min(Vector2.Max(Vector2.zero, available - margin.size), maximum);
        return Vector2.Min(room, WithFixed(room));
    }

    /// <summary>The size of the element with its margin, if its content wants the size <paramref name="content"/>.</summary>
    internal Vector2 SizeAround(Vector2 content)
        => Vector2.Max(minimum, Vector2.Min(WithFixed(content), maximum)) + margin.size;

    /// <summary>The element's place within a space that may be larger than the element.</summary>
    internal Rect Fit(Rect room, Vector2 wanted, Align horizontal, Align vertical)
    {
        var (x, fittingWidth) = Fit(horizontal, room.x, room.width, wanted.x, width, maximum.x);
        var (y, fittingHeight) = Fit(vertical, room.y, room.height, wanted.y, height, maximum.y);
        return new(x, y, fittingWidth, fittingHeight);
    }

    /// <summary>Aligns along one axis. An element that can't be stretched to the full space is centred.</summary>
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
