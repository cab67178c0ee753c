using KX;

namespace Stage.Windows.Layout;

/// <summary>Something round in the middle, and signs at its edge, however wide the place is.</summary>
/// <param name="beyond">How far beside the place signs may stand, where it is small and there is room.</param>
public sealed class DiscLayout(float beyond) : ILayout
{
    public Vector2 Measure(List<PlacedNode> parts, Vector2 available) => StackLayout.instance.Measure(parts, available);

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        var (width, height) = (MathF.Min(place.width, place.height + 2 * beyond), MathF.Min(place.width, place.height));
        StackLayout.instance.Arrange(parts, new(place.center.x - width / 2, place.center.y - height / 2, width, height));
    }
}
