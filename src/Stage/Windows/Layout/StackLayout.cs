using KX;

namespace Stage.Windows.Layout;

/// <summary>All parts in the same place, the last on top.</summary>
public sealed class StackLayout : ILayout
{
    public static readonly StackLayout instance = new();

    public Vector2 Measure(IReadOnlyList<PlacedNode> parts, Vector2 available)
        => parts.Aggregate(Vector2.zero, (largest, part) => Vector2.Max(largest, part.Want(available)));

    public void Arrange(IReadOnlyList<PlacedNode> parts, Rect place)
    {
        foreach (var part in parts) part.Place(place, part.box.align, part.box.vertical ?? part.box.align);
    }
}
