/*
 * Checks the tests for points in the plane: one of eight directions, inside an ellipse, inside a
 * polygon. Most care goes to borders, where rounding or a corner at the same height could turn the
 * result around. The two forms of IsInEllipse have to agree there.
 */
using KX;
using VL2;

namespace Simulation.Tests.GeometryTests;

public class PlaneTests
{
    /// <summary>
    /// Sectors of 45 degrees are counted from the positive x axis towards positive y, each centred
    /// on its direction: (0, 1) is at 90 degrees and gives 2.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(0, 1, 2)]
    [InlineData(-1, 0, 4)]
    [InlineData(-1, -1, 5)]
    [InlineData(0, -1, 6)]
    [InlineData(1, -1, 7)]
    public void ThereAreEightDirections(float x, float y, int sector)
        => Assert.Equal(sector, Geometry.GetOrientation(new(10, 10), new(10 + x, 10 + y)));

    /// <summary>
    /// -0.41421357 is the tangent of -22.5 degrees, the border between sectors 7 and 0. The steps
    /// are about as small as a float allows there, so an angle rounded up to a full turn would show
    /// as 8.
    /// </summary>
    [Fact]
    public void OrientationStaysBelowEightDespiteRounding()
    {
        // around the border between the last and the first direction
        for (var i = -100; i <= 100; i++)
            Assert.InRange(Geometry.GetOrientation(Vector2.zero, new(1, -0.41421357f + i * 3e-8f)), 0, 7);
    }

    [Theory]
    [InlineData(3, 0, true)]
    [InlineData(0, 2, true)]
    [InlineData(2.5f, 1.5f, false)]
    [InlineData(0, 2.01f, false)]
    public void PointsOnBorderAreInsideEllipse(float x, float y, bool isInside)
    {
        Vector2 center = new(10, 20), point = center + new Vector2(x, y);
        Assert.Equal(isInside, Geometry.IsInEllipse(point, center, 3, 2));
        // This form takes the offset from the centre and radii already squared: 9 and 4 for 3 and
        // 2.
        Assert.Equal(isInside, Geometry.IsInEllipse(x, y, 9, 4));
        // With a radius of 0 an ellipse contains nothing, not even its centre.
        Assert.False(Geometry.IsInEllipse(center, center, 3, 0));
    }

    /// <summary>With a different order of multiplication both results would be reversed, and a tower would aim at another unit.</summary>
    [Theory]
    [InlineData(64.9f, 38.03942f, 100, 50, true)]
    [InlineData(85.3f, 39.143314f, 100, 75, false)]
    public void RoundingDecidesTheSameWayOnTheBorderOfAnEllipse(float x, float y, float radiusX, float radiusY, bool isInside)
    {
        Assert.Equal(isInside, Geometry.IsInEllipse(x, y, radiusX * radiusX, radiusY * radiusY));
        Assert.Equal(isInside, Geometry.IsInEllipse(new(x, y), Vector2.zero, radiusX, radiusY));
    }

    [Fact]
    public void NearlyEqualEllipsesAreEqual()
    {
        // Equality has a tolerance: centres 1e-6 apart are equal, 1e-4 apart are not.
        Assert.True(new Ellipse(new(1e-6f, 0), Vector2.one) == new Ellipse(Vector2.zero, Vector2.one));
        Assert.True(new Ellipse(new(1e-4f, 0), Vector2.one) != new Ellipse(Vector2.zero, Vector2.one));
    }

    [Fact]
    public void PolygonTestsPointsAndFindsBounds()
    {
        // the centre of a diamond has the same height as two of its corners
        var diamond = new Polygon([new(0, 2), new(-2, 0), new(0, -2), new(2, 0)]);
        // A horizontal ray from here runs through a corner, which must count as exactly one
        // crossing.
        Assert.True(diamond.TestPoint(new(0, 0)));
        Assert.False(diamond.TestPoint(new(-3, 0)));
        // Level with the top corner but outside: touching the tip must not count as entering.
        Assert.False(diamond.TestPoint(new(-1, 2)));

        var notched = new Polygon([new(0, 0), new(4, 0), new(4, 4), new(2, 1), new(0, 4)]);
        Assert.True(notched.TestPoint(new(0.5f, 2)));
        // The point lies in the notch above (2, 1), so it is outside although the bounds contain
        // it.
        Assert.False(notched.TestPoint(new(2, 2)));

        Assert.True(notched.GetBound(out var center, out var size));
        Assert.Equal((new Vector2(2, 2), new Vector2(4, 4)), (center, size));
        // Two points enclose no area, so no bounds are reported; a polygon without points contains
        // nothing.
        Assert.False(new Polygon([new(0, 0), new(4, 0)]).GetBound(out _, out _));
        Assert.False(new Polygon(null).TestPoint(Vector2.zero));
    }
}
