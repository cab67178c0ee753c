using KX;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Cards of one size, in as many rows as make them largest, in the middle of the place. They take what others leave.</summary>
internal sealed class CardsLayout(float gap) : ILayout
{
    public Vector2 Measure(List<PlacedNode> parts, Vector2 available) => Vector2.zero;

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        if (parts.Count == 0) return;
        var columns = Enumerable.Range(1, parts.Count).MaxBy(columns => FindHeight(parts.Count, columns, place.size));
        var height = MathF.Max(0, FindHeight(parts.Count, columns, place.size));
        var cell = new Vector2(height * CardComponent.Aspect, height);
        var rows = FindRows(parts.Count, columns);
        var start = place.center - new Vector2(columns * (cell.x + gap) - gap, rows * (cell.y + gap) - gap) / 2;
        for (var i = 0; i < parts.Count; i++)
            parts[i].Arrange(new(start.x + i % columns * (cell.x + gap), start.y + i / columns * (cell.y + gap), cell.x, cell.y));
    }

    private static int FindRows(int count, int columns) => (count + columns - 1) / columns;

    private float FindHeight(int count, int columns, Vector2 place)
        => MathF.Min((place.y + gap) / FindRows(count, columns) - gap, ((place.x + gap) / columns - gap) / CardComponent.Aspect);
}
