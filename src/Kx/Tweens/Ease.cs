namespace KX;

/// <summary>
/// Curves from 0 to 1, for times from 0 to 1. Those named In begin gently, and those named Out end so.
/// </summary>
public static class Ease
{
    private const float Overshoot = 1.70158f;

    public static float InQuad(float t) => t * t;

    public static float InCubic(float t) => t * t * t;
    public static float OutCubic(float t) => 1 - InCubic(1 - t);

    public static float InOutCubic(float t) => t < 0.5f ? InCubic(2 * t) / 2 : (1 + OutCubic(2 * t - 1)) / 2;

    public static float InOutSine(float t) => (1 - Arithmetic.Cos(t * MathF.PI)) / 2;

    /// <summary>Goes a tenth too far, and comes back.</summary>
    public static float OutBack(float t)
    {
        var left = 1 - t;
        return 1 - left * left * ((Overshoot + 1) * left - Overshoot);
    }

    /// <summary>A ball that falls and bounces three times: four parabolas.</summary>
    public static float OutBounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => Bounce(t - 1.5f / 2.75f, 0.75f),
        < 2.5f / 2.75f => Bounce(t - 2.25f / 2.75f, 0.9375f),
        _ => Bounce(t - 2.625f / 2.75f, 0.984375f),
    };

    private static float Bounce(float t, float lift) => 7.5625f * t * t + lift;
}
