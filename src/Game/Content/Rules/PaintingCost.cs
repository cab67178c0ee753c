using KX;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>
/// Estimates how much work it is to draw the shapes of a landscape. This must be known in advance, because drawing can't be cancelled.
/// </summary>
internal static class PaintingCost
{
    /// <summary>The height of one layer of a cliff.</summary>
    private const float Layer = 8;

    /// <summary>The area of a patch that is as much work as one edge of an outline. The plants or stones in a patch are drawn one by one.</summary>
    private const float FieldOfEdge = 1000;

    /// <summary>The assumed depth of chasms and halls, which are drawn in layers like hills.</summary>
    private const float Depth = 130;

    public static float Of(MapScenery scenery)
    {
        MapScenery.Shape[] flat =
        [
            .. scenery.water, .. scenery.isles, .. scenery.fords, .. scenery.bridges, .. scenery.ramps, .. scenery.patches,
            .. scenery.woods,
        ];
        MapScenery.Shape[] deep = [.. scenery.chasms, .. scenery.halls];
        var hills = scenery.hills.Sum(hill => Of(hill) * CountLayers(hill.height)) * (1 + scenery.ramps.Length); // each ramp recomputes every cliff
        var fields = scenery.patches.Sum(GetExtent) / FieldOfEdge;
        var work = hills + flat.Concat(scenery.regions).Sum(Of) + deep.Sum(Of) * CountLayers(Depth) + fields;
        Edge[] edges = [.. flat.Concat(scenery.hills).Concat(deep).SelectMany(FindEdges)];
        var crossings = CountPairs(edges, (a, b) => a.shape != b.shape && a.Crosses(b));
        return (work + crossings) * (1 + scenery.regions.Length); // each region draws the whole land once more
    }

    private static float Of(MapScenery.Shape shape)
    {
        Edge[] edges = [.. FindEdges(shape)];
        return edges.Length + CountPairs(edges, (a, b) => !a.IsNextTo(b, edges.Length) && (a.Crosses(b) || a.IsNear(b, shape.width)));
    }

    private static float GetExtent(MapScenery.Shape field)
    {
        if (field.points.Length == 0) return 0;
        var size = field.points.Aggregate(Vector2.Max) - field.points.Aggregate(Vector2.Min);
        return (size.x + field.width) * (size.y + field.width);
    }

    private static float CountLayers(float height) => 1 + height / Layer;

    /// <summary>The edges of a shape. The edges of a band run along its middle.</summary>
    private static IEnumerable<Edge> FindEdges(MapScenery.Shape shape)
    {
        var points = shape.points;
        for (var i = shape.width == 0 ? 0 : 1; i < points.Length; i++)
            yield return new(shape, i, points[(i + points.Length - 1) % points.Length], points[i]);
    }

    private static int CountPairs(Edge[] edges, Func<Edge, Edge, bool> isMeant)
    {
        var count = 0;
        for (var i = 0; i < edges.Length; i++)
            for (var j = 0; j < i; j++)
                if (isMeant(edges[i], edges[j])) count++;
        return count;
    }

    private readonly record struct Edge(MapScenery.Shape shape, int index, Vector2 from, Vector2 to)
    {
        /// <param name="count">The number of edges of the shape. The last edge counts as next to the first.</param>
        public bool IsNextTo(Edge other, int count)
        {
            var apart = int.Abs(index - other.index);
            return apart == 1 || apart == count - 1;
        }

        public bool Crosses(Edge other) => IsBetween(other.from, other.to) && other.IsBetween(from, to);

        public bool IsNear(Edge other, float width)
            => GetDistance(other.from) < width || GetDistance(other.to) < width || other.GetDistance(from) < width || other.GetDistance(to) < width;

        /// <summary>Whether two places are on different sides of the line through the edge.</summary>
        private bool IsBetween(Vector2 a, Vector2 b) => Vector2.Cross(to - from, a - from) * Vector2.Cross(to - from, b - from) < 0;

        private float GetDistance(Vector2 position)
        {
            var (delta, nearest) = (to - from, from);
            if (delta.sqrMagnitude > 0) nearest += delta * float.Clamp(Vector2.Dot(position - from, delta) / delta.sqrMagnitude, 0, 1);
            return Vector2.Distance(position, nearest);
        }
    }
}
