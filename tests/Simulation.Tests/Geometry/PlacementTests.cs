/*
 * Checks how items are arranged around an ellipse by bearings in degrees, with 0 at the top and
 * clockwise as positive. RotateByEllipse is compared with fixed points first and then serves as
 * the measure for both forms of ArrangeByEllipse.
 */
using KX;
using VL2;

namespace Simulation.Tests.GeometryTests;

public class PlacementTests
{
    [Theory]
    [InlineData(0, 0, 2)]
    [InlineData(90, 3, 0)]
    [InlineData(180, 0, -2)]
    public void BearingsStartAtTheTopAndRunClockwise(float angle, float x, float y)
    {
        AssertNear(new(x, y), Geometry.RotateByEllipse(angle, 3, 2));
        // Item 3 of 4 lies at 3/4 of the arc, after a start of 30: for 90 degrees the arc is 80,
        // and 30 + 60 = 90.
        AssertNear(new(x + 10, y + 20), Geometry.ArrangeByEllipse(new(10, 20), 3, 4, 4 * (angle - 30) / 3, 3, 2, 30));
    }

    /// <summary>
    /// An open arc of 90 has three gaps of 30, but a full circle has four of 90, or the last item
    /// would cover the first. Both-sided arcs use steps of 80 / 4 = 20 around the middle.
    /// </summary>
    [Theory]
    [InlineData(false, false, 90, new float[] { 0, 30, 60, 90 })] // an open arc from end to end
    [InlineData(false, false, 360, new float[] { 0, 90, 180, 270 })]
    [InlineData(true, true, 80, new float[] { -30, -10, 10, 30 })]
    [InlineData(true, false, 80, new float[] { -10, 10, -30, 30 })] // alternately from the middle
    public void ArrangeByEllipseSpreadsItemsOverArc(bool bothSided, bool sorted, float arc, float[] bearings)
    {
        // Stays outside the loop because the calls pass it on from item to item by reference.
        var prevIndex = 0;
        for (var i = 0; i < bearings.Length; i++)
        {
            // The -90 cancels the bearing of MiddleRight. The distance limit of 100 isn't reached
            // here.
            var place = Geometry.ArrangeByEllipse(
                TextAnchor.MiddleRight, i, ref prevIndex, bearings.Length, 3, 2, bothSided, sorted, -90, 100, arc);
            AssertNear(Geometry.RotateByEllipse(bearings[i], 3, 2), place);
        }
    }

    [Fact]
    public void ItemsOnWideArcKeepTheirDistance()
    {
        var prevIndex = 0;
        // An even spread would put 90 degrees between items, but the limit is 10, so item 3 is at
        // 30.
        var last = Geometry.ArrangeByEllipse(TextAnchor.UpperCenter, 3, ref prevIndex, 4, 1, 1, false, false, 0, 10, 360);
        AssertNear(Geometry.RotateByEllipse(30, 1, 1), last);
        // nothing set up at all: everything on one spot
        var plain = Geometry.ArrangeByEllipse(TextAnchor.UpperCenter, 3, ref prevIndex, 4, 1, 1, false, false, 0, 0, 0);
        AssertNear(new(0, 1), plain);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual)
        => Assert.True(Vector2.Distance(expected, actual) < 1e-5f, $"{actual} is not {expected}");
}
