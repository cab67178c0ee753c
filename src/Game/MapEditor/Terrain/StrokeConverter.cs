using KX;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Converts drawn strokes to areas and bands, such as lakes and rivers, and repeats them on all sides.</summary>
internal static class StrokeConverter
{
    /// <summary>The width of a band of water, grass, mud or shade.</summary>
    public const float Width = 150;

    private const int Places = 16;

    /// <summary>
    /// How far an outline with fewer corners may be from the exact one with <see cref="Places"/> corners. If there are few corners, dragging one has
    /// a visible effect.
    /// </summary>
    private const float Smooth = 16;

    /// <summary>
    /// The greatest distance between the ends of a closed stroke: in map units, or as a share of the stroke's length if that is more.
    /// </summary>
    private const float ClosedWithin = 170, ClosedShare = 0.22f;

    /// <summary>
    /// The least ratio of area to perimeter for the convex hull of a closed stroke. A thinner stroke is treated as a line that was drawn back and
    /// forth.
    /// </summary>
    private const float MinThickness = 10;

    /// <summary>The least length of a stroke. Shorter strokes count as presses.</summary>
    private const float Shortest = 90;

    private const float SmallestRadius = 75, UsualRadius = 130;

    /// <summary>The greatest distance at which a shape merges with its own copy on another side.</summary>
    private const float Near = 190;

    /// <summary>The same for rivers from the edge of the map, so that the land between two of them is at least as wide as a river.</summary>
    private const float NearRiver = 2 * Width;

    /// <summary>
    /// Distances from the centre of the map, horizontally and vertically. If a river starts or ends farther out than <c>edge</c>, it is extended
    /// straight to <c>end</c>, which is outside of the painted land.
    /// </summary>
    private static readonly Vector2 edge = new(1150, 600), end = new(1850, 1080);

    /// <summary>The share of <c>edge</c> that is enough for a river whose ends are copies of each other, if one of them is farther out.</summary>
    private const float OtherEdge = 0.75f;

    /// <summary>Returns the stroke for an area of the default size.</summary>
    public static Vector2[] Ring(Vector2 middle) => [.. Enumerable.Range(0, Places + 1).Select(i =>
    {
        var (sine, cosine) = MathF.SinCos(2 * MathF.PI * i / Places);
        return middle + new Vector2(cosine, sine) * UsualRadius;
    })];

    /// <returns>The shapes on all sides; none if the stroke is too short to mean anything.</returns>
    public static MapScenery.Shape[] Shape(IReadOnlyList<Vector2> stroke, TerrainType kind, Symmetry symmetry)
    {
        if (LengthOf(stroke) < Shortest) return [];
        return IsClosed(stroke) ? ShapeArea(stroke, symmetry) : ShapeBand(stroke, kind, symmetry);
    }

    private static bool IsClosed(IReadOnlyList<Vector2> stroke)
    {
        var length = LengthOf(stroke);
        if (length <= 2 * ClosedWithin || Vector2.Distance(stroke[0], stroke[^1]) >= MathF.Max(ClosedWithin, length * ClosedShare)) return false;
        var edge = GetConvexHull([.. stroke]);
        return AreaOf(edge) > MinThickness * LengthOf([.. edge, edge[0]]);
    }

    /// <summary>Returns the convex hull of the points, counter-clockwise.</summary>
    public static Vector2[] GetConvexHull(Vector2[] points)
    {
        var hull = new List<Vector2>();
        Vector2[] there = [.. points.OrderBy(position => position.x).ThenBy(position => position.y)];
        foreach (var half in new[] { there, [.. there.Reverse()] })
        {
            var start = hull.Count;
            foreach (var position in half)
            {
                while (hull.Count >= start + 2 && Vector2.Cross(hull[^1] - hull[^2], position - hull[^1]) <= 0) hull.RemoveAt(hull.Count - 1);
                hull.Add(position);
            }
            hull.RemoveAt(hull.Count - 1); // the other half starts with the same point
        }
        return [.. hull];
    }

    /// <summary>Creates an area from a closed stroke and repeats it on all sides. Simple areas get fewer corners.</summary>
    private static MapScenery.Shape[] ShapeArea(IReadOnlyList<Vector2> stroke, Symmetry symmetry)
    {
        var positions = Resample(stroke, 4 * Places);
        var middle = positions.Aggregate((sum, position) => sum + position) / positions.Length;
        var own = symmetry.images.Where(operation => Vector2.Distance(middle, middle * operation) < Near).ToArray();
        middle = own.Aggregate(middle, (sum, operation) => sum + middle * operation) / (own.Length + 1);
        var exact = FindCorners(Places, turn: 0.5f);
        var area = new[] { symmetry.isRound ? 6 : 8, 12 }.Select(count => FindCorners(count)).FirstOrDefault(IsLikeExact) ?? exact;
        return Repeat(new() { points = area }, symmetry, own);

        bool IsLikeExact(Vector2[] corners)
        {
            var outline = new Outline(new() { points = corners });
            return Array.TrueForAll(exact, position => outline.FindEdge(position, Smooth) >= 0);
        }

        Vector2[] FindCorners(int count, float turn = 0) => [.. Enumerable.Range(0, count).Select(i =>
        {
            var (sine, cosine) = MathF.SinCos(2 * MathF.PI * (i + turn) / count);
            var delta = new Vector2(cosine, sine);
            return Vector2.Round(middle + delta * own.Prepend(SymmetryOperation.self)
                .Average(operation => MathF.Max(SmallestRadius, Reach(delta * operation))));
        })];

        float Reach(Vector2 delta) => Vector2.Distance(middle, positions.MaxBy(position => Vector2.Dot((position - middle).normalized, delta)));
    }

    private static MapScenery.Shape[] ShapeBand(IReadOnlyList<Vector2> stroke, TerrainType kind, Symmetry symmetry)
    {
        var isZone = kind is TerrainType.Grass or TerrainType.Mud or TerrainType.Shade;
        var positions = Resample(stroke, isZone ? BandDecomposition.CountPlaces(LengthOf(stroke)) : int.Clamp((int)(LengthOf(stroke) / 110), 2, 24));
        var isRiver = kind == TerrainType.Water && (IsOutside(positions[0], edge) || IsOutside(positions[^1], edge));
        var (own, areEndsAlike) = (new List<SymmetryOperation>(), false);
        var sum = (Vector2[])[.. positions];
        // A band can't merge with a copy that is turned by a third of a circle.
        foreach (var operation in symmetry.images.Where(operation => operation.isMutual))
        {
            Vector2[] same = [.. positions.Select(position => position * operation)], turned = [.. same.Reverse()];
            var nearest = Apart(same) < Apart(turned) ? same : turned;
            if (isRiver ? GetGap(same) > NearRiver || (nearest == turned && IsTooShort(turned[0])) : Apart(nearest) > Near) continue;
            own.Add(operation);
            areEndsAlike |= nearest == turned;
            for (var i = 0; i < sum.Length; i++) sum[i] += nearest[i];
        }
        Vector2[] band = [.. sum.Select(position => Vector2.Round(position / (own.Count + 1)))];
        if (isRiver) band = ExtendRiver(band, areEndsAlike ? edge * OtherEdge : edge);
        return Repeat(new() { points = band, width = isZone || kind == TerrainType.Water ? Width : 190 }, symmetry, own);

        float Apart(Vector2[] image) => positions.Zip(image).Average(pair => Vector2.Distance(pair.First, pair.Second));

        float GetGap(Vector2[] image) => positions.Average(position => image.Min(other => Vector2.Distance(position, other)));

        // A river that was drawn only to the middle of the map meets its copy there. Merged with it, the river would lie in the middle like a lake.
        bool IsTooShort(Vector2 end) => !IsOutside((positions[0] + end) / 2, edge * OtherEdge);
    }

    /// <summary>Returns a shape with its copies on all sides. A copy that is the same for several sides is included only once.</summary>
    private static MapScenery.Shape[] Repeat(MapScenery.Shape shape, Symmetry symmetry, IReadOnlyCollection<SymmetryOperation> own)
        => [.. symmetry.images.Except(own).Prepend(SymmetryOperation.self).DistinctBy(operation => Vector2.Round(MiddleOf(shape) * operation / 40))
            .Select(operation => new MapScenery.Shape { points = [.. shape.points.Select(position => position * operation)], width = shape.width })];

    public static Vector2 MiddleOf(MapScenery.Shape shape) => shape.points.Aggregate((sum, position) => sum + position) / shape.points.Length;

    /// <summary>Extends a river to the end of the landscape if it ends near the edge of the screen.</summary>
    private static Vector2[] ExtendRiver(Vector2[] positions, Vector2 edge)
    {
        Vector2[] first = IsOutside(positions[0], edge) ? [FindEnd(positions[0], edge)] : [];
        Vector2[] last = IsOutside(positions[^1], edge) ? [FindEnd(positions[^1], edge)] : [];
        return [.. first, .. positions, .. last];
    }

    private static bool IsOutside(Vector2 position, Vector2 edge) => MathF.Abs(position.y) > edge.y || MathF.Abs(position.x) > edge.x;

    private static Vector2 FindEnd(Vector2 position, Vector2 edge) => MathF.Abs(position.y) > edge.y
        ? new(position.x, MathF.CopySign(end.y, position.y)) : new(MathF.CopySign(end.x, position.x), position.y);

    /// <summary>Returns evenly spaced points on a line.</summary>
    public static Vector2[] Resample(IReadOnlyList<Vector2> line, int count)
    {
        var (length, gone, at) = (LengthOf(line), 0f, 1);
        var positions = new Vector2[count];
        for (var i = 0; i < count; i++)
        {
            var wanted = length * i / (count - 1);
            var part = Vector2.Distance(line[at - 1], line[at]);
            while (at < line.Count - 1 && gone + part < wanted)
            {
                gone += part;
                at++;
                part = Vector2.Distance(line[at - 1], line[at]);
            }
            positions[i] = Vector2.Lerp(line[at - 1], line[at], part > 0 ? float.Clamp((wanted - gone) / part, 0, 1) : 0);
        }
        return positions;
    }

    /// <summary>Returns the area within an outline, whose corners are in counter-clockwise order.</summary>
    public static float AreaOf(Vector2[] edge) => edge.Zip(edge.Skip(1).Append(edge[0]), Vector2.Cross).Sum() / 2;

    public static float LengthOf(IReadOnlyList<Vector2> line) => line.Zip(line.Skip(1), Vector2.Distance).Sum();
}
