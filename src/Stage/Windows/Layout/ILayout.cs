using KX;

namespace Stage.Windows.Layout;

/// <summary>Arranges the parts of a node. A layout without state can be shared.</summary>
public interface ILayout
{
    /// <summary>The size that the parts need together, given the available space.</summary>
    Vector2 Measure(List<PlacedNode> parts, Vector2 available);

    void Arrange(List<PlacedNode> parts, Rect place);
}
