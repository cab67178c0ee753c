using KX;
using Stage.Windows.Layout;

namespace Stage.Windows;

public enum Align { Start, Center, End, Stretch }

/// <summary>How an element wants to be placed by the container that holds it.</summary>
/// <param name="onResized">Its element wants another size than before.</param>
public sealed class Box(Action onResized)
{
    /// <summary>A fixed width; not a number where the content decides.</summary>
    public float width { get; set => Change(ref field, value); } = float.NaN;

    /// <summary>A fixed height; not a number where the content decides.</summary>
    public float height { get; set => Change(ref field, value); } = float.NaN;

    public Vector2 minimum { get; set => Change(ref field, value); }

    public Vector2 maximum { get; set => Change(ref field, value); } = new(float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>Its share of the room that is left along a row or column; 0 takes only what it needs.</summary>
    public float grow { get; set => Change(ref field, value); }

    /// <summary>Its place across a row or column, or on both axes of a stack.</summary>
    public Align align { get; set; } = Align.Stretch;

    /// <summary>Its place from top to bottom, where that differs from <see cref="align"/>.</summary>
    public Align? vertical { get; set; }

    /// <summary>Distance to its neighbours.</summary>
    public Sides margin { get; set => Change(ref field, value); }

    private void Change<T>(ref T field, T value) where T : struct
    {
        if (field.Equals(value)) return;
        field = value;
        onResized();
    }
}
