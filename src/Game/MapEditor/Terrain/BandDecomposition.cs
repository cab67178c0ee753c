using KX;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>
/// Divides a band of grass, mud or shade into convex pieces. There are far fewer pieces than with <see cref="AreaDecomposition"/>, since players can
/// edit each of them. The pieces hardly overlap, because armies are slowed down twice where mud overlaps.
/// </summary>
internal static class BandDecomposition
{
    /// <summary>The greatest deviation of a piece's centre line from a straight line.</summary>
    private const float MaxBend = 20;

    /// <summary>
    /// How far the long sides of a piece bulge outwards, so that the convex hull keeps some corners on them. Without these corners, the smoothed
    /// outline would leave the band.
    /// </summary>
    private const float Bulge = 4;

    /// <summary>
    /// The greatest ratio between the area of a band (length times width) and the area of its convex hull. If the ratio is higher, the player has
    /// drawn back and forth, and the whole hull becomes a single piece.
    /// </summary>
    private const float MaxCovered = 1.5f;

    /// <summary>The greatest length of the border between two pieces at a bend, relative to the band's width.</summary>
    private const float LongestBorder = 1.4f;

    /// <summary>The number of points of a circle around a place, and of the half circle at each end of the band.</summary>
    private const int Round = 8, HalfRound = 5;

    /// <summary>Returns the number of points that a line of this length needs. It is always odd, so that one of them is the middle.</summary>
    public static int CountPlaces(float length) => 2 * (int)(length / 80 + 1) + 1;

    public static Vector2[][] Divide(MapScenery.Shape band)
    {
        var (line, radius) = (band.points, band.width / 2);
        var whole = StrokeConverter.GetConvexHull([.. line.SelectMany(position => Surround(position, new(radius, 0)))]);
        if (StrokeConverter.LengthOf(line) * band.width > MaxCovered * StrokeConverter.AreaOf(whole)) return [whole];
        int[] ends = [0, .. FindEnds(line, 0, line.Length - 1)];
        Vector2[] ways = [.. ends.Zip(ends.Skip(1), (first, last) => (line[last] - line[first]).normalized)];
        Vector2[] borders = [.. ends.Select((_, i) => FindBorder(ways[int.Max(i - 1, 0)], ways[int.Min(i, ways.Length - 1)]) * radius)];
        return [.. ways.Select((delta, i) =>
        {
            var sides = FindSides(ends[i], ends[i + 1], Turn(delta) * (radius + Bulge));
            return StrokeConverter.GetConvexHull([.. FindEnd(i), .. sides, .. FindEnd(i + 1)]);
        })];

        IEnumerable<Vector2> FindEnd(int i)
        {
            var (end, border) = (line[ends[i]], borders[i]);
            if (i == 0) return Surround(end, border).Take(HalfRound);
            return i == ways.Length ? Surround(end, border * -1).Take(HalfRound) : [Vector2.Round(end + border), Vector2.Round(end - border)];
        }

        IEnumerable<Vector2> FindSides(int first, int last, Vector2 aside)
        {
            var middle = (first + last) / 2;
            return new[] { int.Min(first + 2, middle), middle, int.Max(last - 2, middle) }.Where(i => i > first && i < last)
                .SelectMany(i => new[] { Vector2.Round(line[i] + aside), Vector2.Round(line[i] - aside) });
        }
    }

    /// <summary>Returns the indices at which pieces end.</summary>
    private static int[] FindEnds(Vector2[] line, int first, int last)
    {
        var farthest = Enumerable.Range(first, last - first + 1).MaxBy(GetBend);
        if (GetBend(farthest) <= MaxBend) return [last];
        var areHalvesAlike = MathF.Abs(GetBend(first + last - farthest) - GetBend(farthest)) < 1; // keeps the pieces of symmetric bands symmetric
        var cut = areHalvesAlike ? (first + last) / 2 : farthest;
        return [.. FindEnds(line, first, cut), .. FindEnds(line, cut, last)];

        float GetBend(int place)
        {
            var (from, delta) = (line[first], line[last] - line[first]);
            var part = delta == Vector2.zero ? 0 : float.Clamp(Vector2.Dot(line[place] - from, delta) / delta.sqrMagnitude, 0, 1);
            return Vector2.Distance(line[place], from + delta * part);
        }
    }

    /// <summary>Returns the vector from the centre line to the left end of the border between two pieces, for a band of width 2.</summary>
    private static Vector2 FindBorder(Vector2 before, Vector2 after)
    {
        var between = (before + after).normalized;
        return Turn(between) * MathF.Min(LongestBorder, 1 / Vector2.Dot(between, before));
    }

    private static Vector2 Turn(Vector2 delta) => new(-delta.y, delta.x);

    /// <summary>Returns points of a circle around a place, counter-clockwise.</summary>
    private static IEnumerable<Vector2> Surround(Vector2 middle, Vector2 first) => Enumerable.Range(0, Round).Select(i =>
    {
        var (sine, cosine) = MathF.SinCos(2 * MathF.PI * i / Round);
        return Vector2.Round(middle + first * cosine + Turn(first) * sine);
    });
}
