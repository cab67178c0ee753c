using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A smooth way over the map, on which creatures crawl and skills wander.</summary>
public sealed class SkillsSpline
{
    private const int BetweenNodeCount = 10;

    private readonly Vector2[] nodes;

    /// <summary>How far along the way each node lies.</summary>
    private readonly float[] distances;

    /// <param name="points">The points through which the way leads, at least one.</param>
    /// <param name="loop">Whether the way leads back from the last point to the first.</param>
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

    /// <summary>Joins the end of one way to the place at which another is entered, without a corner at either.</summary>
    /// <param name="startPoint">The point of the other at which it begins.</param>
    public static SkillsSpline Join(SkillsSpline from, SkillsSpline to, int startPoint)
    {
        var entry = to.GetNode(startPoint);
        var towards = int.Min(entry + BetweenNodeCount + 1, to.nodes.Length - 1);
        var around = Interpolate.NewCatmullRom([from.nodes[^int.Min(from.nodes.Length, BetweenNodeCount + 2)], from.nodes[^1], to.nodes[entry],
            to.nodes[towards]], BetweenNodeCount, loop: false);
        return new([.. around[(BetweenNodeCount + 1)..(2 * BetweenNodeCount + 3)]], loop: false);
    }

    /// <summary>How far along the way one of its points lies.</summary>
    public float GetDistance(int point) => distances[GetNode(point)];

    /// <summary>A place along the way. Beyond its ends nobody goes, but round a loop again and again.</summary>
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

    /// <summary>How far along the way the same place lies on the first round.</summary>
    public float Wrap(float distance) => length > 0 ? distance - length * MathF.Floor(distance / length) : 0;

    private int GetNode(int point) => int.Clamp(point * (BetweenNodeCount + 1), 0, nodes.Length - 1);
}
