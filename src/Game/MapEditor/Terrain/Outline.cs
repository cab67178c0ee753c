using KX;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>The corners of an area's outline or of a band's centre line, which are being edited.</summary>
internal sealed class Outline
{
    /// <summary>The least width and height of a convex shape. A map with a zone of less than half this size is invalid.</summary>
    private const float MinExtent = 20;

    private readonly float width;
    private readonly List<Corner> all;

    public Outline(MapScenery.Shape shape)
    {
        width = shape.width;
        isRing = width == 0 || (shape.points.Length > 2 && shape.points[0] == shape.points[^1]);
        all = [.. shape.points.SkipLast(isRing && width > 0 ? 1 : 0).Select((position, i) => new Corner(position, i, home: position))];
    }

    /// <param name="like">The original index of the corner; for a new corner, the index of its neighbour.</param>
    /// <param name="home">The original place of the corner; null for a new one.</param>
    public readonly record struct Corner(Vector2 place, int like, Vector2? home)
    {
        public bool isHeld => place != home;
    }

    /// <summary>Whether the last corner is connected to the first.</summary>
    public bool isRing { get; }

    public IReadOnlyList<Corner> corners => all;

    private int fewest => isRing ? 3 : 2;

    public MapScenery.Shape ToShape()
        => new() { points = [.. all.Concat(all.Take(isRing && width > 0 ? 1 : 0)).Select(corner => corner.place)], width = width };

    /// <summary>Returns the index of the corner nearest to a place; -1 if no corner is within reach.</summary>
    public int FindCorner(Vector2 position, float reach)
    {
        var nearest = Enumerable.Range(0, all.Count).DefaultIfEmpty(-1).MinBy(i => i < 0 ? 0 : Vector2.Distance(all[i].place, position));
        return nearest >= 0 && Vector2.Distance(all[nearest].place, position) <= reach ? nearest : -1;
    }

    /// <summary>Returns the distance from a corner to the nearest other corner.</summary>
    public float GetRoom(int corner) => all.Where((_, i) => i != corner).Min(other => Vector2.Distance(other.place, all[corner].place));

    /// <summary>Returns the index of the corner after which the line is nearest to a place; -1 if the line isn't within reach.</summary>
    public int FindEdge(Vector2 position, float reach)
    {
        const int pieces = 10;
        var line = Interpolate.NewCatmullRom([.. all.Select(corner => corner.place)], pieces - 1, isRing);
        var (found, nearest) = (-1, reach);
        for (var i = 1; i < line.Count; i++)
        {
            var piece = new Line2D(line[i - 1], line[i]);
            var distance = Vector2.Distance(position, piece.GetPoint(Arithmetic.Clamp01(piece.GetProjectedPointValue(position))));
            if (distance <= nearest)
            {
                found = (i - 1) / pieces;
                nearest = distance;
            }
        }
        return found;
    }

    /// <summary>
    /// Moves a corner to the middle of the given places. There are several places if the corner is its own copy on another side of a symmetric map.
    /// </summary>
    public void Move(int corner, IReadOnlyCollection<Vector2> positions) => all[corner] = all[corner] with { place = MiddleOf(positions) };

    /// <param name="edge">The index of the corner after which the new corners are inserted.</param>
    public void Insert(int edge, IEnumerable<Vector2> positions)
    {
        var from = all[edge];
        all.InsertRange(edge + 1,
            positions.OrderBy(position => Vector2.Distance(from.place, position)).Select(position => new Corner(position, from.like, home: null)));
    }

    /// <summary>Merges corners that were dragged onto a neighbouring corner. If both corners were dragged, they merge halfway between them.</summary>
    public void Join(float reach)
    {
        for (var i = all.Count - 1; i >= 0 && all.Count > fewest; i--)
            if (all[i].isHeld && FindNeighbour(i, reach) is >= 0 and var next)
            {
                if (all[next].isHeld) all[next] = all[next] with { place = MiddleOf([all[i].place, all[next].place]) };
                all.RemoveAt(i);
            }
    }

    /// <summary>Makes the outline convex.</summary>
    /// <returns>Whether the shape is still large enough.</returns>
    public bool MakeConvex()
    {
        var hull = StrokeConverter.GetConvexHull([.. all.Select(corner => corner.place)]);
        if (hull.Length < fewest || hull.Max(position => position.x) - hull.Min(position => position.x) < MinExtent
            || hull.Max(position => position.y) - hull.Min(position => position.y) < MinExtent) return false;
        all.Clear();
        all.AddRange(hull.Select((position, i) => new Corner(position, i, position)));
        return true;
    }

    private int FindNeighbour(int corner, float reach)
    {
        foreach (var next in new[] { corner - 1, corner + 1 })
        {
            var other = isRing ? (next + all.Count) % all.Count : next;
            if (other < 0 || other >= all.Count) continue;
            var apart = Vector2.Distance(all[corner].home ?? all[corner].place, all[other].home ?? all[other].place);
            var enough = all[corner].home == null ? reach : MathF.Min(reach, apart / 2); // so that corners that were always close don't merge at once
            if (Vector2.Distance(all[corner].place, all[other].place) <= enough) return other;
        }
        return -1;
    }

    private static Vector2 MiddleOf(IReadOnlyCollection<Vector2> positions)
        => positions.Aggregate((sum, position) => sum + position) / positions.Count;
}
