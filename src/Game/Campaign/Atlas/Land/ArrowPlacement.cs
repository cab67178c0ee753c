using KX;

namespace VL2.Campaign;

/// <summary>Finds room for an arrow that points at a place of the land. The arrow covers no place, and comes from the side if it has to.</summary>
/// <param name="places">The areas that the buttons of all places cover, with their names and medals.</param>
internal sealed class ArrowPlacement(Rect[] places)
{
    private const float Longest = 200, Enough = 125, Step = 8;

    /// <summary>
    /// The least distance between the arrow's tip and the place to which it points, and between its middle line and any other place.
    /// </summary>
    private const float FromGoal = 16, FromOthers = 44;

    /// <summary>The angles between the arrow and the straight way that are tried one after the other, in degrees.</summary>
    private static readonly float[] turns = [0, 15, -15, 30, -30, 45, -45, 60, -60, 75, -75, 90, -90];

    /// <summary>Returns the ends of the arrow. If there isn't enough room on any side, the arrow is as long as possible.</summary>
    public (Vector2 tail, Vector2 tip) Find(Vector2 from, Vector2 to)
    {
        var straight = (from - to).normalized;
        (Vector2 tail, Vector2 tip) best = (to, to);
        foreach (var turn in turns)
        {
            var found = Measure(to, Turn(straight, turn));
            if ((found.tail - found.tip).magnitude > (best.tail - best.tip).magnitude) best = found;
            if ((best.tail - best.tip).magnitude >= Enough) break;
        }
        return best;
    }

    private (Vector2 tail, Vector2 tip) Measure(Vector2 to, Vector2 back)
    {
        var tip = to;
        while (Array.Exists(places, bounds => bounds.Contains(to) && bounds.Inset(-FromGoal).Contains(tip))) tip += back * Step;
        var length = 0f;
        while (length < Longest && !Array.Exists(places, bounds => !bounds.Contains(to) && bounds.Inset(-FromOthers).Contains(tip + back * length)))
            length += Step;
        return (tip + back * length, tip);
    }

    private static Vector2 Turn(Vector2 delta, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(delta.x * cos - delta.y * sin, delta.x * sin + delta.y * cos);
    }
}
