using KX;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Events.Landscapes;

/// <summary>Finds an area of a window that isn't covered by panels, buttons or text.</summary>
public static class UncoveredWindowArea
{
    /// <summary>The preferred position for the middle of an area's lower edge, relative to the window's size.</summary>
    private static readonly Vector2 home = new(0.74f, 0.62f);

    /// <summary>The share of its value that an area loses if its distance from the preferred position is the window's width.</summary>
    private const float Way = 0.3f;

    /// <summary>The areas that are covered by components when nothing is scrolled, in stage coordinates.</summary>
    public static List<Rect> FindCoveredAreas(WindowObject page)
    {
        var panels = new List<Rect>();
        Add(page, panels, Vector2.zero);
        return panels;
    }

    /// <summary>The best free area with the given aspect ratio: as large as possible, and near the preferred position.</summary>
    /// <param name="shape">Any size with the wanted aspect ratio.</param>
    /// <param name="most">The largest useful size.</param>
    public static Rect Find(Rect whole, List<Rect> panels, Vector2 shape, Vector2 most)
    {
        var (best, value) = (default(Rect), 0f);
        panels.Sort((one, other) => one.xMin.CompareTo(other.xMin));
        float[] tops = [.. panels.Select(panel => panel.yMax).Append(whole.yMin).Distinct()];
        float[] bottoms = [.. panels.Select(panel => panel.yMin).Append(whole.yMax).Distinct()];
        foreach (var top in tops)
            foreach (var bottom in bottoms)
                if (top >= whole.yMin && bottom > top && bottom <= whole.yMax)
                    foreach (var area in FindBetween(new(whole.x, top, whole.width, bottom - top), panels))
                        Take(area);
        return best;

        void Take(Rect area)
        {
            var size = shape * MathF.Min(MathF.Min(most.x, area.width) / shape.x, MathF.Min(most.y, area.height) / shape.y);
            var preferred = whole.position + home * whole.size - new Vector2(size.x / 2, size.y);
            var position = Vector2.Max(area.position, Vector2.Min(area.position + area.size - size, preferred));
            var worth = size.x * (1 - Way * (position - preferred).magnitude / whole.width);
            if (worth > value) (best, value) = (new(position.x, position.y, size.x, size.y), worth);
        }
    }

    private static IEnumerable<Rect> FindBetween(Rect strip, List<Rect> panels)
    {
        var left = strip.xMin;
        foreach (var panel in panels)
        {
            if (panel.yMax <= strip.yMin || panel.yMin >= strip.yMax) continue;
            if (panel.xMin > left) yield return strip with { x = left, width = panel.xMin - left };
            left = MathF.Max(left, panel.xMax);
        }
        if (left < strip.xMax) yield return strip with { x = left, width = strip.xMax - left };
    }

    /// <param name="scrolled">The sum of the scroll offsets of all parents.</param>
    private static void Add(WindowObject part, List<Rect> panels, Vector2 scrolled)
    {
        if (!part.active) return;
        var parts = part.Children.OfType<WindowObject>();
        if (part is PanelComponent { isPainted: true } or ButtonComponent || part is not Group && !parts.Any())
        {
            if (part.placeOnStage is { width: > 0, height: > 0 } bounds)
                panels.Add(new Rect(bounds.x + scrolled.x, bounds.y + scrolled.y, bounds.width, bounds.height).Inset(-Theme.smallGap));
            return;
        }
        if (part is ScrollComponent scroll) scrolled += scroll.offset;
        foreach (var child in parts) Add(child, panels, scrolled);
    }
}
