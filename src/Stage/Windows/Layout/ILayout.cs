using KX;

namespace Stage.Windows.Layout;

/// <summary>A way to place the parts of a node. One that keeps no state may serve many of them.</summary>
public interface ILayout
{
    /// <summary>The room that the parts want together, when at most this much is to be had.</summary>
    Vector2 Measure(List<PlacedNode> parts, Vector2 available);

    void Arrange(List<PlacedNode> parts, Rect place);
}
