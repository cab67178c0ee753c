/*
 * Checks VL2.Math.Line2D, which has an origin and a direction as long as the way to its second
 * point. Depending on the method, the same value is taken as an endless line, a ray or a segment,
 * and the tests fix which ends count. Turning, reversing and normalizing change the line itself,
 * so the steps of a test build on each other.
 */
using KX;
using Line2D = VL2.Math.Line2D;

namespace Simulation.Tests.MathTests;

public class Line2DTests
{
    private static Line2D Line(float x1, float y1, float x2, float y2) => new(new(x1, y1), new(x2, y2));

    [Fact]
    public void SidesAreSeenInTheDirectionOfTheLine()
    {
        var up = Line(1, 0, 1, 4);
        Assert.True(up.IsPointInRightSide(new(2, 1)));
        Assert.False(up.IsPointInRightSide(new(0, 1)));
        Assert.False(up.IsPointInRightSide(new(1, 9)));
        Assert.True(up.IsPointOnTheLine(new(1, 9)));
        // GetSide is true on the left, as seen along the line.
        Assert.True(up.GetSide(new(0, 9)));
        Assert.True(up.IsProjectionOnLine(new(0, 3)));
        // The projection falls on the second point, which no longer belongs to the line here.
        Assert.False(up.IsProjectionOnLine(new(0, 4)));
    }

    [Fact]
    public void TurnsAndReverses()
    {
        var line = Line(1, 0, 1, 4);
        line.Rotate90DegressClockwise();
        Assert.Equal(new Vector2(4, 0), line.direction);
        // Revese starts from the other end, 1 + 4 = 5, and runs back over the same stretch.
        line.Revese();
        Assert.Equal((new Vector2(5, 0), new Vector2(-4, 0)), (line.origin, line.direction));
        line.Normalize();
        // With a direction of length 1, the distance counts in units of the plane: 5 - 3 = 2.
        Assert.Equal(new Vector2(2, 0), line.GetPointByDistance(3));
    }

    [Fact]
    public void DistancesAreNotLimitedByTheSecondPoint()
    {
        var line = Line(0, 0, 2, 0);
        Assert.Equal(3, line.GetDistanceToPoint(new(10, 3), false));
        // The point lies behind the origin. Its distance is measured only if the flag allows that,
        // while points past the second one are measured either way.
        Assert.Equal(float.NaN, line.GetDistanceToPoint(new(-10, 3), false));
        Assert.Equal(3, line.GetDistanceToPoint(new(-10, 3), true));
        Assert.Equal(float.NaN, Line(1, 1, 1, 1).GetProjectedPointValue(Vector2.zero));
    }

    [Fact]
    public void LinesCrossUnlessTheyAreParallel()
    {
        // Crossing at x = 3 is 3/4 of the way to x = 4; the other line's own points needn't reach
        // down to it.
        Assert.Equal(0.75f, Line(0, 0, 4, 0).GetCrossParam(Line(3, 5, 3, 6)));
        Assert.Equal(float.NaN, Line(0, 0, 4, 0).GetCrossParam(Line(0, 1, 4, 1)));
    }

    /// <summary>
    /// The fixed line is the segment from (3, 0) to (3, 4), ends included, and the argument is the
    /// ray. The ray starts at its first point and runs on past the second, so (0, 1) to (1, 1)
    /// still reaches x = 3.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, 1, true)]
    [InlineData(0, 1, -1, 1, false)] // runs away from it
    [InlineData(0, 4, 1, 4, true)] // through the end
    [InlineData(0, 5, 1, 5, false)]
    [InlineData(0, 0, 0, 1, false)] // parallel
    public void RaysMeetASegmentBetweenItsEnds(float x1, float y1, float x2, float y2, bool meets)
        => Assert.Equal(meets, Line(3, 0, 3, 4).TestRayIntersection(Line(x1, y1, x2, y2)));

    /// <summary>
    /// The segment has to enter the rectangle and leave it again, so one that starts inside fails.
    /// </summary>
    [Theory]
    [InlineData(-1, 1, 5, 1, true)]
    [InlineData(2, 1, 5, 1, false)] // starts inside
    [InlineData(-1, 5, 5, 5, false)]
    [InlineData(1, -1, 1, 5, true)]
    public void SegmentsPassRectanglesFromEndToEnd(float x1, float y1, float x2, float y2, bool passes)
        => Assert.Equal(passes, Line(x1, y1, x2, y2).HasRectIntersection(new(0, 0, 4, 4)));

    [Fact]
    public void MeetsCirclesInTwoPlacesOrTouchesThem()
    {
        Assert.True(Line(-4, 0, 0, 0).FindCircleIntersections(Vector2.zero, 2, out var t1, out var t2));
        // The first point is at x = -4 and the second 4 further on, so x = -2 and 2 are at 0.5 and
        // 1.5, the latter beyond the second point.
        Assert.Equal((0.5f, 1.5f), (t1, t2));
        Assert.True(Line(-4, 2, 0, 2).FindCircleIntersections(Vector2.zero, 2, out t1, out t2));
        Assert.Equal((1, 1), (t1, t2));
        Assert.False(Line(1, 1, 1, 1).FindCircleIntersections(Vector2.zero, 2, out t1, out t2));
        // A line without length has no parameters, so both results are NaN besides the false.
        Assert.Equal((float.NaN, float.NaN), (t1, t2));
    }
}
