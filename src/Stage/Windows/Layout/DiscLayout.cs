using KX;

namespace Stage.Windows.Layout;

/// <summary>Places a disc in the middle and icons at its edge. The icons stay close to the disc, however wide the space is.</summary>
/// <param name="beyond">How far the icons may lie beside the disc, if there is enough space.</param>
public sealed class DiscLayout(float beyond) : ILayout
{
    public Vector2 Measure(List<PlacedNode> parts, Vector2 available) => StackLayout.instance.Measure(parts, available);

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        var (width, height) = (MathF.Min(place.width, place.height + 2 * beyond), MathF.Min(place.width, place.height));
        StackLayout.instance.Arrange(parts, new(place.center.x - width / 2, place.center.y - height / 2, width, height));
    }
}
