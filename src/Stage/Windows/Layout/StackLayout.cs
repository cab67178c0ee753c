using KX;

namespace Stage.Windows.Layout;

/// <summary>All parts share the same space, the last on top.</summary>
public sealed class StackLayout : ILayout
{
    public static readonly StackLayout instance = new();

    public Vector2 Measure(List<PlacedNode> parts, Vector2 available)
    {
        var largest = Vector2.zero;
        foreach (var part in parts) largest = Vector2.Max(largest, part.GetDesiredSize(available));
        return largest;
    }

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        foreach (var part in parts) part.Place(place, part.box.align, part.box.vertical ?? part.box.align);
    }
}
