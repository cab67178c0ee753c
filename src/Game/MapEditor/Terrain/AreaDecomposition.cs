using KX;
using SkiaSharp;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Divides an area of any shape into convex zones, which are horizontal or vertical slices.</summary>
internal static class AreaDecomposition
{
    private const float Step = 10;

    /// <summary>The greatest deviation of a slice from the edge of the area.</summary>
    private const float Tolerance = 8;

    /// <summary>The distance between two sampled points on the edge.</summary>
    private const float Density = 12;

    /// <param name="part">The part of the area to divide.</param>
    public static List<Vector2[]> Divide(SKPath area, Rect part)
    {
        var edges = FindEdges(area);
        var across = Cut(edges, part);
        var along = Cut(edges.ConvertAll(edge => (Turn(edge.from), Turn(edge.to))), new(part.y, part.x, part.height, part.width));
        return across.Count <= along.Count ? across : along.ConvertAll(corners => Array.ConvertAll(corners, Turn));
    }

    /// <summary>Swaps the axes. A horizontal river, for example, needs fewer vertical slices than horizontal ones.</summary>
    private static Vector2 Turn(Vector2 position) => new(position.y, position.x);

    private static List<Vector2[]> Cut(List<(Vector2 from, Vector2 to)> edges, Rect part)
    {
        var (open, pieces) = (new List<Slice>(), new List<Vector2[]>());
        for (var y = part.yMin; y <= part.yMax; y += Step)
        {
            var spans = FindSpans(edges, y + 0.01f, part);
            var next = new List<Slice>();
            foreach (var span in spans)
            {
                var above = open.FindAll(slice => slice.Touches(span));
                var isAlone = above.Count == 1 && spans.Count(above[0].Touches) == 1;
                var start = above.Count == 0 ? y : y - Step; // without a gap, so that nothing is lost if parts join and divide in each step
                if (isAlone && above[0].Grow(span, y)) next.Add(above[0]);
                else next.Add(isAlone ? above[0].Follow(span, y) : new(span, start, y));
            }
            pieces.AddRange(open.Except(next).Select(slice => slice.corners));
            open = next;
        }
        return [.. pieces.Concat(open.Select(slice => slice.corners)).Where(IsSeen)];
    }

    private static List<(Vector2 from, Vector2 to)> FindEdges(SKPath area)
    {
        var edges = new List<(Vector2, Vector2)>();
        using var contour = new SKPathMeasure(area, forceClosed: true);
        do
        {
            var count = int.Max(3, (int)(contour.Length / Density));
            Vector2[] positions =
                [.. Enumerable.Range(0, count).Select(i => GroundCoordinates.ToWorld(contour.GetPosition(contour.Length * i / count)))];
            for (var i = 0; i < count; i++) edges.Add((positions[i], positions[(i + 1) % count]));
        } while (contour.NextContour());
        return edges;
    }

    /// <summary>Returns the parts of a horizontal line that are inside the area.</summary>
    private static List<(float left, float right)> FindSpans(List<(Vector2 from, Vector2 to)> edges, float y, Rect part)
    {
        float[] shores = [.. edges.Where(edge => (edge.from.y > y) != (edge.to.y > y))
            .Select(edge => edge.from.x + (edge.to.x - edge.from.x) * (y - edge.from.y) / (edge.to.y - edge.from.y)).Order()];
        return [.. shores.Chunk(2).Where(pair => pair.Length == 2)
            .Select(pair => (left: MathF.Max(pair[0], part.xMin), right: MathF.Min(pair[1], part.xMax))).Where(span => span.right - span.left > 1)];
    }

    /// <summary>Whether a zone is large enough to have an effect in a battle.</summary>
    public static bool IsSeen(Vector2[] corners) => corners.Length > 2
        && corners.Max(corner => corner.x) - corners.Min(corner => corner.x) >= Step
        && corners.Max(corner => corner.y) - corners.Min(corner => corner.y) >= Step;

    /// <summary>A slice. It ends as soon as one of its sides would deviate too far from the edge of the area.</summary>
    private sealed class Slice((float left, float right) span, float start, float y)
    {
        private readonly List<(float left, float right, float y)> spans = [(span.left, span.right, start), (span.left, span.right, y)];

        public Vector2[] corners
            => [new(spans[0].left, spans[0].y), new(spans[0].right, spans[0].y), new(spans[^1].right, spans[^1].y), new(spans[^1].left, spans[^1].y)];

        public bool Touches((float left, float right) span) => span.left < spans[^1].right && span.right > spans[^1].left;

        public bool Grow((float left, float right) span, float y)
        {
            var first = spans[0];
            foreach (var (left, right, between) in spans)
            {
                var part = (between - first.y) / (y - first.y);
                if (MathF.Abs(first.left + (span.left - first.left) * part - left) > Tolerance
                    || MathF.Abs(first.right + (span.right - first.right) * part - right) > Tolerance) return false;
            }
            spans.Add((span.left, span.right, y));
            return true;
        }

        /// <summary>Creates the next slice, which starts at the end of this one.</summary>
        public Slice Follow((float left, float right) span, float y)
        {
            var next = new Slice((spans[^1].left, spans[^1].right), spans[^1].y, spans[^1].y);
            next.spans.Add((span.left, span.right, y));
            return next;
        }
    }
}
