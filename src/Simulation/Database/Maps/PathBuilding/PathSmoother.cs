using KX;

namespace VL2.Database.Map.PathBuilding;

/// <summary>Pulls a path straight, while obstacles that are too close push it aside. This makes gentle curves.</summary>
/// <param name="clearanceAt">The distance from a place to the nearest obstacle.</param>
/// <param name="isClosed">Whether the path must not lead through a place. Unlike obstacles, such a place doesn't push the path aside.</param>
internal sealed class PathSmoother(Func<Vector2, float> clearanceAt, Predicate<Vector2> isClosed, float wantedClearance, float smallestClearance)
{
    private const float Spacing = 40;
    private const int Rounds = 300;
    private const float AtRest = 0.1f;
    private const float Pull = 0.5f;
    private const float Push = 0.3f;

    public Vector2[] Relax(IReadOnlyList<Vector2> path)
    {
        var length = Polyline.LengthOf(path);
        var band = Polyline.Divide(path, 0, length, int.Max(2, (int)(length / Spacing)));
        for (var round = 0; round < Rounds; round++)
        {
            // all points move at once, so that the path is the same in both directions
            var before = band;
            band = [.. before.Select((place, i) => i == 0 || i == before.Length - 1
                ? place
                : Move(place, Vector2.Lerp(place, (before[i - 1] + before[i + 1]) / 2, Pull)))];
            if (band.Zip(before).All(pair => Vector2.Distance(pair.First, pair.Second) < AtRest)) break;
        }
        return band;
    }

    /// <summary>Moves one point of the path. The point stays where it is if it would otherwise come too close to an obstacle.</summary>
    private Vector2 Move(Vector2 from, Vector2 to)
    {
        if (isClosed(to)) return from;
        var missing = wantedClearance - clearanceAt(to);
        if (missing <= 0) return to;
        var place = to + FindWayOut(to) * (missing * Push);
        return clearanceAt(place) >= smallestClearance && !isClosed(place) ? place : from;
    }

    /// <summary>The direction in which the clearance grows, and how fast.</summary>
    private Vector2 FindWayOut(Vector2 place)
    {
        const float step = 10;
        return new Vector2(
            clearanceAt(place + new Vector2(step, 0)) - clearanceAt(place - new Vector2(step, 0)),
            clearanceAt(place + new Vector2(0, step)) - clearanceAt(place - new Vector2(0, step))) / (2 * step);
    }
}
