/*
 * Checks PointsZone, which holds a cursor near a group of points. A cursor within the border stays
 * where it is, and one further away is pulled back onto it. The shape of the border follows from
 * the points: a circle, an ellipse or a bent outline around the outermost ones, which
 * CreatePoligonChain finds. A force widens the border.
 */
using KX;
using VL2;

namespace Simulation.Tests.GeometryTests;

public class PointsZoneTests
{
    /// <summary>
    /// The third point is the centre, which the outline has to leave out.
    /// </summary>
    private static readonly Vector2[] square = [new(-100, -100), new(100, -100), new(0, 0), new(100, 100), new(-100, 100)];

    /// <summary>
    /// Each row has the points, the cursor, the force and the expected place. A force of length 1
    /// moves the border out by 75, half the radius of 150: from 150 to 225, or from 236.98 to
    /// 311.98. For the square, a side moves to 100 + 150 / √2 = 206.07, is 412.13 long and bends
    /// out by 412.13 * 0.3 / 4 = 30.91, so 230 is still inside and 1000 is held at 236.98.
    /// </summary>
    public static TheoryData<Vector2[], Vector2, Vector2, Vector2> Cases => new()
    {
        // one point: a circle
        { [Vector2.zero], new(100, 0), Vector2.zero, new(100, 0) },
        { [Vector2.zero], new(300, 0), Vector2.zero, new(150, 0) },
        { [Vector2.zero], new(300, 0), new(1, 0), new(225, 0) },
        // two points: an ellipse
        { [Vector2.zero, new(100, 0)], new(50, 0), Vector2.zero, new(50, 0) },
        { [Vector2.zero, new(100, 0)], new(50, 100), Vector2.zero, new(50, 89.442719f) },
        { [Vector2.zero, new(100, 0)], new(50, 100), new(0, 1), new(50, 100) },
        // a row: as for its ends, on both sides
        { [new(40, 0), Vector2.zero, new(100, 0)], new(50, 100), Vector2.zero, new(50, 89.442719f) },
        { [new(40, 0.1f), Vector2.zero, new(100, 0)], new(50, -100), Vector2.zero, new(50, -89.442719f) },
        // a square: its corners pushed out by 150, its edges bent outwards by a quarter of 3/10 of their length
        { square, new(200, 0), Vector2.zero, new(200, 0) },
        { square, new(230, 0), Vector2.zero, new(230, 0) },
        { square, new(1000, 0), Vector2.zero, new(236.97565f, 0) },
        { square, new(0, -1000), new(0.6f, 0.8f), new(0, -311.97565f) },
        { [], new(30, 40), Vector2.zero, Vector2.zero },
    };

    [Theory, MemberData(nameof(Cases))]
    public void FilterPointKeepsCursorNearZone(Vector2[] points, Vector2 cursor, Vector2 force, Vector2 expected)
    {
        var held = new PointsZone(points, 150).FilterPoint(cursor, force);
        Assert.True(Vector2.Distance(expected, held) < 0.01f, $"{held} is not {expected}");
    }

    /// <summary>
    /// It starts at the lower right corner and goes on to the lower left, with y pointing up.
    /// </summary>
    [Fact]
    public void TheOutlineRunsClockwiseAroundTheOutermostPoints()
        => Assert.Equal([square[1], square[0], square[4], square[3]], PointsZone.CreatePoligonChain(square));

    [Fact]
    public void OutlineEndsForCollinearAndDuplicatePoints()
    {
        Vector2[] row = [new(1, 0), new(3, 0), new(2, 0), new(0, 0), new(3, 0)];
        // Points between the ends may or may not be kept; what counts is that the search ends
        // without going round again.
        Assert.InRange(PointsZone.CreatePoligonChain(row).Count, 2, row.Length);
        Assert.Equal(4, PointsZone.CreatePoligonChain([.. square, .. square]).Count);
        // Five equal points shrink to one.
        Assert.Single(PointsZone.CreatePoligonChain(new Vector2[5]));
    }
}
