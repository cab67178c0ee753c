/*
 * Pins down where VL2.Math places items on an ellipse and how it draws random points inside one.
 * Bearings are in degrees, with 0 at the top and 90 to the right. The first test checks
 * RotateByEllipse against plain coordinates, and the second then uses it to work out its own
 * expected places.
 */
using KX;

namespace Simulation.Tests.MathTests;

public class PlacementTests
{
    [Theory]
    [InlineData(0, 0, 2)]
    [InlineData(90, 3, 0)]
    [InlineData(180, 0, -2)]
    public void BearingsStartAtTheTopAndRunClockwise(float angle, float x, float y)
    {
        AssertNear(new(x, y), VL2.Math.RotateByEllipse(angle, 3, 2));
        AssertNear(new(x + 10, y + 20), VL2.Math.ArrangeByEllipse(new(10, 20), angle - 45, 3, 2, 45));
        // Item 3 of 4 on an arc that starts at 30: for angle 90 the arc is 80, the step is 80 / 4
        // = 20, and 30 + 3 * 20 gives 90 again.
        AssertNear(new(x + 10, y + 20), VL2.Math.ArrangeByEllipse(new(10, 20), 3, 4, 4 * (angle - 30) / 3, 3, 2, 30));
    }

    [Theory]
    [InlineData(false, false, 90, new float[] { 0, 30, 60, 90 })] // an open arc from end to end
    [InlineData(false, false, 360, new float[] { 0, 90, 180, 270 })]
    [InlineData(true, true, 80, new float[] { -30, -10, 10, 30 })]
    [InlineData(true, false, 80, new float[] { -10, 10, -30, 30 })] // alternately from the middle
    public void ItemsShareAnArc(bool bothSided, bool sorted, float arc, float[] bearings)
    {
        var prevIndex = 0;
        for (var i = 0; i < bearings.Length; i++)
        {
            // The open arc is divided by its gaps (90 / 3 = 30), the full circle by its items (360
            // / 4 = 90), because its ends meet.
            var place = VL2.Math.ArrangeByEllipse(
                TextAnchor.MiddleRight, i, ref prevIndex, bearings.Length, 5, 3, 2, bothSided, sorted, -90, 100, arc);
            AssertNear(VL2.Math.RotateByEllipse(bearings[i], 3, 2), (Vector2)place);
            Assert.Equal(5, place.z);
        }
    }

    [Fact]
    public void ItemsKeepTogetherWhenTheArcIsWide()
    {
        var prevIndex = 0;
        // An even share of 360 would be 90 for each item, but the spacing of 10 limits it, so item
        // 3 stands at 3 * 10 = 30.
        var last = VL2.Math.ArrangeByEllipse(TextAnchor.UpperCenter, 3, ref prevIndex, 4, 0, 1, 1, false, false, 0, 10, 360);
        AssertNear(VL2.Math.RotateByCircle(30, 1), (Vector2)last);
        // nothing set up at all: everything on one spot
        var plain = VL2.Math.ArrangeByEllipse(TextAnchor.UpperCenter, 3, ref prevIndex, 4, 0, 1, 1, false, false, 0, 0, 0);
        AssertNear(new(0, 1), (Vector2)plain);
    }

    [Fact]
    public void RandomPointsDrawAnEvenNumberOfTimes()
    {
        Assert.Equal((2, new Vector2(11, 20)), Draw(0.25, 0.5));
        Assert.Equal((4, new Vector2(10, 20)), Draw(0, 0, 0.5, 0.5)); // the first lies in a corner
        // Ten pairs of zeros are used up in the corner and the eleventh pair gives the point: 20 +
        // 2 numbers.
        Assert.Equal((22, new Vector2(11, 20)), Draw([.. new double[20], 0.25, 0]));

        static (int, Vector2) Draw(params double[] numbers)
        {
            // Reading beyond the numbers throws, so one draw too many fails the test as well.
            var drawn = 0;
            var point = VL2.Math.GetRandomPointInEllipse(() => numbers[drawn++], new(10, 20), 2, 2);
            return (drawn, point);
        }
    }

    private static void AssertNear(Vector2 expected, Vector2 actual)
        => Assert.True(Vector2.Distance(expected, actual) < 1e-5f, $"{actual} is not {expected}");
}
