/*
 * Checks smooth paths through given nodes and the filling of polygons with triangles. Besides the
 * points, a path can report the length of each stretch and where it ends in the list.
 */
using KX;
using VL2;

namespace Simulation.Tests.MathTests;

public class CurveTests
{
    private static readonly Vector2[] corner = [new(0, 0), new(1, 0), new(1, 1)];

    [Fact]
    public void PathsRunThroughTheirNodes()
    {
        var open = Interpolate.NewCatmullRom(corner, 1, false);
        // Halfway between two nodes the curve is (-p0 + 9 * p1 + 9 * p2 - p3) / 16. At an open end
        // the last node stands in for the missing neighbour, so the first y is -1 / 16 = -0.0625.
        Assert.Equal([corner[0], new(0.5f, -0.0625f), corner[1], new(1.0625f, 0.5f), corner[2]], open);
        var loop = Interpolate.NewCatmullRom(corner, 1, true);
        Assert.Equal(7, loop.Count);
        Assert.Equal(corner[0], loop[^1]);
        Assert.Empty(Interpolate.NewCatmullRom([Vector2.one], 1, true));
    }

    [Fact]
    public void PathsTellTheirStretches()
    {
        Vector2[] straight = [new(0, 0), new(3, 0), new(6, 0)];
        var points = Interpolate.NewCatmullRom(straight, out var lengths, 2, false, out var indices);
        // Each index is one past the node that ends the stretch, as the nodes are points 0, 3 and
        // 6.
        Assert.Equal([4, 7], indices);
        // The length runs from the first point after the starting node, so the step away from that
        // node isn't included.
        Assert.Equal(points[3].x - points[1].x, lengths[0], 1e-5f);
        Assert.Equal(points[6].x - points[4].x, lengths[1], 1e-5f);
    }

    /// <summary>
    /// Three indices make a triangle, and n corners give n - 2 of them. They run clockwise
    /// whichever way the polygon does, so the second row counts backwards.
    /// </summary>
    public static TheoryData<Vector2[], int[]> Polygons => new()
    {
        { [new(0, 0), new(0, 1), new(1, 1), new(1, 0)], [0, 1, 2, 2, 3, 0] },
        { [new(0, 0), new(1, 0), new(1, 1), new(0, 1)], [3, 2, 1, 1, 0, 3] },
        { [new(0, 0), new(1, 0), new(2, 0), new(2, 2), new(0, 2)], [1, 4, 3, 3, 2, 1, 1, 0, 4] },
        { [new(0, 0), new(1, 0)], [] },
        { [new(0, 0), new(1, 1), new(2, 2), new(3, 3)], [] }, // no area
    };

    [Theory, MemberData(nameof(Polygons))]
    public void PolygonsAreFilledWithTriangles(Vector2[] polygon, int[] triangles)
        => Assert.Equal(triangles, new Triangulator(polygon).Triangulate());
}
