using KX;
using Stage.Scene;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>
/// Finds the areas of a page that its panels, buttons and figures cover, ignoring animations. If a part can be scrolled, its area includes all places
/// to which it can move.
/// </summary>
public sealed class CoveredAreas
{
    /// <summary><see cref="GetCoveredShare"/> checks an area at a grid of this many by this many points.</summary>
    private const int Fineness = 10;

    private List<Rect> places = [], earlier = [];

    /// <summary>The areas of figures. <see cref="FindFreeArea"/> ignores them, because a notification may cover a figure for a moment.</summary>
    private List<Rect> figures = [], earlierFigures = [];

    /// <summary>Starts at 0 and increases whenever the covered areas change.</summary>
    public int version { get; private set; }

    /// <param name="place">The area to check, in the page's space.</param>
    /// <returns>The covered share of this area, from 0 to 1.</returns>
    public float GetCoveredShare(Rect place)
    {
        var hidden = 0;
        for (var i = 0; i < Fineness * Fineness; i++)
        {
            var part = place.size / Fineness;
            var point = new Rect(place.x + part.x * (i % Fineness + 0.5f), place.y + part.y * (i / Fineness + 0.5f), 0, 0);
            if ((FindUnder(point, places) ?? FindUnder(point, figures)) != null) hidden++;
        }
        return (float)hidden / (Fineness * Fineness);
    }

    /// <summary>
    /// Finds a free area as large as <paramref name="place"/>, at this place or else to its right or further down. Returns its upper left corner;
    /// null if there is none.
    /// </summary>
    /// <param name="room">The area in which to search.</param>
    public Vector2? FindFreeArea(Rect place, Rect room)
    {
        for (var row = place; row.yMax <= room.yMax;)
        {
            var below = float.PositiveInfinity;
            for (var here = row; here.xMax <= room.xMax;)
            {
                if (FindUnder(here, places) is not { } board) return here.position;
                below = MathF.Min(below, board.yMax);
                here = here with { x = board.xMax + Theme.smallGap };
            }
            row = row with { y = below + Theme.smallGap };
        }
        return null;
    }

    private static Rect? FindUnder(Rect place, List<Rect> all)
    {
        foreach (var one in all)
            if (one.Overlaps(place)) return one;
        return null;
    }

    /// <summary>Finds the covered areas of a page. Call this after its layout.</summary>
    internal void Find(PageComponent page)
    {
        (places, earlier, figures, earlierFigures) = (earlier, places, earlierFigures, figures);
        places.Clear();
        figures.Clear();
        AddBelow(page, Transform2D.identity, new(Vector2.zero, new(0, 0, page.size.x, page.size.y)));
        if (!places.SequenceEqual(earlier) || !figures.SequenceEqual(earlierFigures)) version++;
    }

    /// <param name="toPage">Converts from the node's space to the page's.</param>
    private void AddBelow(Node node, in Transform2D toPage, ScrollRange scrollRange)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i] is not WindowObject { active: true } part) continue;
            var inPage = toPage.Of(part.localTransform);
            if (part is IForegroundFigure { body: var body }) scrollRange.Sweep(inPage.ApplyToRect(body), figures);
            if (part is ISurface { isPainted: true } or (ButtonComponent and not IForegroundFigure))
                scrollRange.Sweep(inPage.ApplyToRect(part.rect), places);
            else if (part is ScrollComponent { reach: var reach } scroll && reach != Vector2.zero)
                AddBelow(part, inPage.Of(Transform2D.From(scroll.offset, Vector2.one, 0)),
                    new(scrollRange.reach + reach * inPage.a, scrollRange.view.Intersect(inPage.ApplyToRect(part.rect))));
            else AddBelow(part, inPage, scrollRange);
        }
    }

    /// <summary>How far a part can be scrolled up and to the left, and the area in which it is visible.</summary>
    private readonly record struct ScrollRange(Vector2 reach, Rect view)
    {
        /// <summary>Adds the area that a part can cover while scrolling.</summary>
        public void Sweep(Rect board, List<Rect> all)
        {
            var swept = new Rect(board.x - reach.x, board.y - reach.y, board.width + reach.x, board.height + reach.y).Intersect(view);
            if (swept is { width: > 0, height: > 0 }) all.Add(swept);
        }
    }
}
