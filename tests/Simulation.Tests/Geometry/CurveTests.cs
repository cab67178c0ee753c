/*
 * Checks that a Catmull-Rom path runs through its nodes, with one extra point on each edge,
 * whether open or closed.
 */
using KX;
using VL2;

namespace Simulation.Tests.GeometryTests;

public class CurveTests
{
    private static readonly Vector2[] corner = [new(0, 0), new(1, 0), new(1, 1)];

    [Fact]
    public void PathsRunThroughTheirNodes()
    {
        var open = Interpolate.NewCatmullRom(corner, 1, false);
        Assert.Equal([corner[0], new(0.5f, -0.0625f), corner[1], new(1.0625f, 0.5f), corner[2]], open);
        var loop = Interpolate.NewCatmullRom(corner, 1, true);
        // Three edges with two points each, and the start repeated to close the loop.
        Assert.Equal(7, loop.Count);
        Assert.Equal(corner[0], loop[^1]);
        Assert.Empty(Interpolate.NewCatmullRom([Vector2.one], 1, true));
    }
}
