using Stage.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>How emotions move. Each motion begins and ends at rest, so any can follow any other.</summary>
/// <remarks>Time goes from 0 to 1.</remarks>
internal static class EmotionPoses
{
    public static void Breathe(Node figure, float time) => Place(figure, squash: 0.02f * Wave(time));

    public static void Hop(Node figure, float time)
    {
        var hop = (int)(time * 3);
        var up = 4 * (time * 3 % 1) * (1 - time * 3 % 1);
        Place(figure, y: -(12 - 3 * hop) * up, angle: (hop % 2 == 0 ? 7 : -7) * up, squash: (0.14f - 0.24f * up) * Swell(time));
    }

    public static void Shake(Node figure, float time)
        => Place(figure, x: 2 * Wave(time * 13) * Swell(time), size: 1 + 0.12f * Swell(time));

    public static void Sob(Node figure, float time)
        => Place(figure, angle: -5 * Wave(time), squash: 0.07f * MathF.Abs(Wave(time * 3)));

    public static void Laugh(Node figure, float time)
        => Place(figure, y: -5 * MathF.Abs(Wave(time * 4)) * Swell(time), angle: 11 * Wave(time * 4) * Swell(time));

    public static void Swing(Node figure, float time)
        => Place(figure, y: -5 * Swell(time), angle: -17 * Wave(time * 2) * (1 - time), size: 1 + 0.14f * Swell(time));

    public static void Snore(Node figure, float time)
        => Place(figure, angle: 4 * Wave(time), squash: -0.06f * Wave(time * 2));

    public static void WaveHand(Node figure, float time)
        => Place(figure, angle: 16 * Wave(time * 3) * Swell(time), size: 1 + 0.08f * Swell(time));

    /// <summary>It jumps at once, and comes down slowly.</summary>
    public static void Startle(Node figure, float time)
    {
        var fright = MathF.Min(1, 12 * time) * (1 - time) * (1 - time);
        Place(figure, y: -13 * fright, size: 1 + 0.16f * fright, squash: -0.2f * fright * Wave(0.25f + time * 4));
    }

    public static void Tremble(Node figure, float time)
        => Place(figure, x: 1.3f * Wave(time * 19) * Swell(time), squash: -0.07f * Swell(time));

    public static void Duck(Node figure, float time)
        => Place(figure, x: 3 * Wave(time) * Swell(time), angle: 6 * Wave(time), squash: 0.13f * Swell(time));

    public static void Lean(Node figure, float time)
        => Place(figure, x: 3 * Swell(time), angle: 11 * Swell(time), squash: 0.04f * MathF.Abs(Wave(time * 2)) * Swell(time));

    /// <summary>Twice quickly, then a pause, as hearts do.</summary>
    public static void Beat(Node figure, float time)
    {
        var beat = time * 3 % 1;
        Place(figure, size: 1 + 0.15f * MathF.Max(0, Wave(beat * 2)) * (beat < 0.75f ? 1 : 0));
    }

    /// <summary>There and back again, once for each whole number.</summary>
    private static float Wave(float turns) => MathF.Sin(turns * MathF.Tau);

    /// <summary>0 at the start and the end, and soon 1 between them.</summary>
    private static float Swell(float time) => MathF.Min(1, 6 * MathF.Min(time, 1 - time));

    /// <param name="squash">How much broader it is, and as much lower.</param>
    private static void Place(Node figure, float x = 0, float y = 0, float angle = 0, float size = 1, float squash = 0)
        => (figure.position, figure.angle, figure.scale) = (new(x, y), angle, new(size * (1 + squash), size * (1 - squash)));
}
