using KX;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Arranges cards of equal size in the centre of the area, as large as possible.</summary>
/// <param name="namedAspect">
/// The aspect ratio of a card with its name beside it; 0 if names aren't needed. This shape is for cards that are too small to show their names
/// themselves.
/// </param>
internal sealed class CardsLayout(float gap, float namedAspect = 0) : ILayout
{
    private const float MinNamedSize = 72;

    /// <summary>The size of a card with a name, relative to its cell. The rest is for its cost and its signs, which stick out.</summary>
    private const float TitledShare = 0.9f;

    public Vector2 Measure(List<PlacedNode> parts, Vector2 available) => Vector2.zero;

    public void Arrange(List<PlacedNode> parts, Rect bounds)
    {
        if (parts.Count == 0) return;
        var (columns, height, aspect) = Fit(parts.Count, bounds.size, CardComponent.Aspect);
        var isTitled = namedAspect > 0 && height >= CardComponent.MinTitledHeight;
        if (namedAspect > 0 && !isTitled && Fit(parts.Count, bounds.size, namedAspect) is { height: >= MinNamedSize } named)
            (columns, height, aspect) = named;
        var cardHeight = isTitled ? MathF.Max(height * TitledShare, CardComponent.MinTitledHeight) : height;
        var (cell, card) = (new Vector2(height * aspect, height), new Vector2(cardHeight * aspect, cardHeight));
        var rows = FindRows(parts.Count, columns);
        var start = bounds.center - new Vector2(columns * (cell.x + gap) - gap, rows * (cell.y + gap) - gap) / 2 + (cell - card) / 2;
        for (var i = 0; i < parts.Count; i++)
            parts[i].Arrange(new(start.x + i % columns * (cell.x + gap), start.y + i / columns * (cell.y + gap), card.x, card.y));
    }

    private static int FindRows(int count, int columns) => (count + columns - 1) / columns;

    private (int columns, float height, float aspect) Fit(int count, Vector2 position, float aspect)
    {
        var columns = Enumerable.Range(1, count).MaxBy(FindHeight);
        return (columns, MathF.Max(0, FindHeight(columns)), aspect);

        float FindHeight(int columns)
            => MathF.Min((position.y + gap) / FindRows(count, columns) - gap, ((position.x + gap) / columns - gap) / aspect);
    }
}
