using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A smooth path on the map, for the worm and for moving skills.</summary>
public sealed class SkillsSpline
{
    private const int BetweenNodeCount = 10;

    private readonly Vector2[] nodes;

    /// <summary>The distance of each node from the start of the path.</summary>
    private readonly float[] distances;

    /// <param name="points">The control points of the path, at least one.</param>
    /// <param name="loop">Whether the path returns from the last point to the first.</param>
    public SkillsSpline(IReadOnlyList<Vector2> points, bool loop = false)
        : this(points.Count < 2 ? [.. points] : [.. Interpolate.NewCatmullRom([.. points], BetweenNodeCount, loop)], loop) { }

    private SkillsSpline(Vector2[] nodes, bool loop)
    {
        this.nodes = nodes;
        isLoop = loop;
        distances = new float[nodes.Length];
        for (var i = 1; i < nodes.Length; i++) distances[i] = distances[i - 1] + Vector2.Distance(nodes[i - 1], nodes[i]);
    }

    public bool isLoop { get; }

    public float length => distances[^1];

    /// <summary>Creates a curved path from the end of one path to the point where another one is entered.</summary>
    /// <param name="startPoint">The index of the point where the other path is entered.</param>
    public static SkillsSpline Join(SkillsSpline from, SkillsSpline to, int startPoint)
    {
        var entry = to.GetNode(startPoint);
        var towards = int.Min(entry + BetweenNodeCount + 1, to.nodes.Length - 1);
        var around = Interpolate.NewCatmullRom([from.nodes[^int.Min(from.nodes.Length, BetweenNodeCount + 2)], from.nodes[^1], to.nodes[entry],
            to.nodes[towards]], BetweenNodeCount, loop: false);
        return new([.. around[(BetweenNodeCount + 1)..(2 * BetweenNodeCount + 3)]], loop: false);
    }

    /// <summary>The distance of a control point from the start of the path.</summary>
    public float GetDistance(int point) => distances[GetNode(point)];

    /// <summary>The position at this distance from the start of the path. Distances beyond the ends are clamped, or wrapped on a loop.</summary>
    public Vector2 GetPosition(float distance)
    {
        if (isLoop) distance = Wrap(distance);
        var next = Array.BinarySearch(distances, distance);
        if (next < 0) next = ~next;
        if (next == 0) return nodes[0];
        if (next == nodes.Length) return nodes[^1];
        var before = distances[next - 1];
        return Vector2.Lerp(nodes[next - 1], nodes[next], (distance - before) / (distances[next] - before));
    }

    /// <summary>The equivalent distance within the first round.</summary>
    public float Wrap(float distance) => length > 0 ? distance - length * MathF.Floor(distance / length) : 0;

    private int GetNode(int point) => int.Clamp(point * (BetweenNodeCount + 1), 0, nodes.Length - 1);
}
