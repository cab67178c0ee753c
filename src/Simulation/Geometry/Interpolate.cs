using KX;

namespace VL2;

/// <summary>Smooth paths through given points.</summary>
public static class Interpolate
{
    /// <summary>
    /// Points along a Catmull-Rom spline through the nodes, with <paramref name="slices"/> points between two nodes. A loop continues from the last
    /// node to the first. With fewer than two nodes the result is empty.
    /// </summary>
    public static List<Vector2> NewCatmullRom(Vector2[] nodes, int slices, bool loop)
    {
        var points = new List<Vector2>(1 + nodes.Length * (slices + 1));
        if (nodes.Length < 2) return points;
        points.Add(nodes[0]);
        var last = nodes.Length - 1;
        for (var i = 0; i < (loop ? nodes.Length : last); i++)
        {
            var previous = i > 0 ? i - 1 : loop ? last : 0;
            var next = NodeAfter(i);
            for (var step = 1; step <= slices + 1; step++)
                points.Add(CatmullRom(nodes[previous], nodes[i], nodes[next], nodes[NodeAfter(next)], step, slices + 1));
        }
        return points;

        int NodeAfter(int node) => node < last ? node + 1 : loop ? 0 : last;
    }

    /// <summary>Calculates a point between two nodes. Keep the order of the operations: different rounding would change the paths of units.</summary>
    private static Vector2 CatmullRom(
        Vector2 previous, Vector2 start, Vector2 end, Vector2 next, float elapsedTime, float duration)
    {
        var t = elapsedTime / duration;
        var t2 = t * t;
        var t3 = t * t2;
        return previous * (t2 - 0.5f * t3 - 0.5f * t)
            + start * (1.5f * t3 - 2.5f * t2 + 1)
            + end * (0.5f * t + (2 * t2 - 1.5f * t3))
            + next * (0.5f * t3 - 0.5f * t2);
    }
}
