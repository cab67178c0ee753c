/*
 * Checks where lines meet an ellipse, how it projects onto them and when two ellipses are equal.
 * The shared ellipse has its centre at (10, 0) and reaches 4 to the sides and 2 up and down. Lines
 * count as endless, so the two points that define one needn't be near it.
 */
using KX;
using Ellipse = VL2.Math.Ellipse;
using Line2D = VL2.Math.Line2D;

namespace Simulation.Tests.MathTests;

public class EllipseTests
{
    private static readonly Ellipse ellipse = new(new(10, 0), new(4, 2));

    [Fact]
    public void LinesMeetItWhereverTheyStart()
    {
        ellipse.FindLine2DIntersection(new Line2D(new(0, 0), new(2, 0)), out Vector2? p1, out var p2);
        // The line is given by points at 0 and 2, yet is met at 10 - 4 and 10 + 4.
        Assert.Equal((new Vector2(6, 0), new Vector2(14, 0)), (p1!.Value, p2!.Value));

        Assert.True(ellipse.HasLine2DIntersection(new(new(10, 50), new(10, 60))));
        Assert.False(ellipse.HasLine2DIntersection(new(new(0, 3), new(2, 3))));
        // through a corner of the rectangle around it
        Assert.False(ellipse.HasLine2DIntersection(new(new(5.5f, 1), new(7, 2.5f))));
        // A line without length meets nothing, even in the centre.
        Assert.False(ellipse.HasLine2DIntersection(new(new(10, 0), new(10, 0))));
    }

    [Fact]
    public void ProjectsOntoLines()
    {
        ellipse.FindLine2DProjection(new(new(0, 9), new(2, 9)), out var tMin, out var tMax);
        // The ellipse spans x from 6 to 14. Measured in steps of the direction, 2 long, that is 3
        // to 7.
        Assert.Equal((3, 7), (tMin, tMax));
    }

    [Fact]
    public void NeighboursWithinAHairAreEqual()
    {
        Assert.True(new Ellipse(new(1e-6f, 0), Vector2.one) == new Ellipse(Vector2.zero, Vector2.one));
        Assert.True(new Ellipse(new(1e-4f, 0), Vector2.one) != new Ellipse(Vector2.zero, Vector2.one));
    }
}
