/*
 * Checks Line2D, a directed line through two points: sides, turns, distances and crossings. Places
 * on it are given as a parameter that is 0 at the first point and 1 at the second, and may lie
 * outside that range. Where there is no answer, the result is NaN, which Assert.Equal accepts as
 * equal to NaN.
 */
using KX;
using VL2;

namespace Simulation.Tests.GeometryTests;

public class Line2DTests
{
    private static Line2D Line(float x1, float y1, float x2, float y2) => new(new(x1, y1), new(x2, y2));

    [Fact]
    public void RightSideIsSeenInDirectionOfLine()
    {
        // The line runs upwards, so right means a larger x. Points on the line don't count as
        // right, even beyond its second point.
        var up = Line(1, 0, 1, 4);
        Assert.True(up.IsPointInRightSide(new(2, 1)));
        Assert.False(up.IsPointInRightSide(new(0, 1)));
        Assert.False(up.IsPointInRightSide(new(1, 9)));
        Assert.True(up.IsPointOnTheLine(new(1, 9)));
    }

    [Fact]
    public void RotateAndInverseChangeDirection()
    {
        var line = Line(1, 0, 1, 4);
        line.Rotate90DegressClockwise();
        Assert.Equal(new Vector2(4, 0), line.direction);
        // Inverse keeps the origin (1, 0) and flips the direction to (-4, 0), so parameter 1 is at
        // 1 - 4 = -3.
        line.Inverse();
        Assert.Equal(new Vector2(-3, 0), line.GetPoint(1));
    }

    [Fact]
    public void DistanceIsMeasuredToEndlessLine()
    {
        var line = Line(0, 0, 2, 0);
        Assert.Equal(9, line.GetSqrDistanceToPoint(new(10, 3)));
        Assert.Equal(9, line.GetSqrDistanceToPoint(new(-10, 3)));
        Assert.Equal(float.NaN, Line(1, 1, 1, 1).GetProjectedPointValue(Vector2.zero));
    }

    [Fact]
    public void LinesCrossUnlessTheyAreParallel()
    {
        // They cross at x = 3, which is 3/4 of the length 4, although the other line is given by
        // points far above.
        Assert.Equal(0.75f, Line(0, 0, 4, 0).GetCrossParam(Line(3, 5, 3, 6)));
        Assert.Equal(float.NaN, Line(0, 0, 4, 0).GetCrossParam(Line(0, 1, 4, 1)));
    }

    [Fact]
    public void FindCircleIntersectionsFindsTwoPointsOrTangent()
    {
        Assert.True(Line(-4, 0, 0, 0).FindCircleIntersections(Vector2.zero, 2, out var t1, out var t2));
        // The circle is met at x = -2 and 2, so the parameters are 2/4 and 6/4. A tangent gives
        // the same value twice.
        Assert.Equal((0.5f, 1.5f), (t1, t2));
        Assert.True(Line(-4, 2, 0, 2).FindCircleIntersections(Vector2.zero, 2, out t1, out t2));
        Assert.Equal((1, 1), (t1, t2));
        Assert.False(Line(1, 1, 1, 1).FindCircleIntersections(Vector2.zero, 2, out t1, out t2));
        Assert.Equal((float.NaN, float.NaN), (t1, t2));
    }
}
