using KX;

namespace VoronoiNS;

/// <summary>An edge of a cell, with the centre of that cell. Two edges are equal if they connect the same points, in any direction.</summary>
public readonly struct Line(Vector2 cell, Vector2 p1, Vector2 p2) : IEquatable<Line>
{
    private const float SquaredTolerance = 0.01f;

    public readonly Vector2 cell = cell;
    public readonly Vector2 p1 = p1;
    public readonly Vector2 p2 = p2;

    public bool Equals(Line other)
        => (IsSame(p1, other.p1) && IsSame(p2, other.p2)) || (IsSame(p2, other.p1) && IsSame(p1, other.p2));

    public override bool Equals(object? other) => other is Line line && Equals(line);

    /// <summary>
    /// All lines have the same hash code, since lines with tiny differences count as equal. This makes them slow as keys of a dictionary.
    /// </summary>
    public override int GetHashCode() => 0;

    private static bool IsSame(Vector2 a, Vector2 b) => (a - b).sqrMagnitude <= SquaredTolerance;
}
