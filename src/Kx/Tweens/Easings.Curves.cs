namespace KX;

// Each family is one curve from 0 to 1 that starts gently; the four forms are this curve forwards, backwards and joined.
public static partial class Easings
{
    private const float Overshoot = 1.70158f;

    private static float In(Func<float, float> curve, float t, float b, float c, float d) => b + c * curve(t / d);

    /// <summary>The curve played backwards.</summary>
    private static float Out(Func<float, float> curve, float t, float b, float c, float d) => b + c * Reverse(curve, t / d);

    private static float InOut(Func<float, float> curve, float t, float b, float c, float d)
    {
        var x = 2 * t / d;
        return b + c / 2 * (x < 1 ? curve(x) : 1 + Reverse(curve, x - 1));
    }

    private static float OutIn(Func<float, float> curve, float t, float b, float c, float d)
    {
        var x = 2 * t / d;
        return b + c / 2 * (x < 1 ? Reverse(curve, x) : 1 + curve(x - 1));
    }

    private static float Reverse(Func<float, float> curve, float x) => x == 1 ? 1 : 1 - curve(1 - x);

    private static float Quad(float x) => x * x;
    private static float Cubic(float x) => x * x * x;
    private static float Quart(float x) => x * x * x * x;
    private static float Quint(float x) => x * x * x * x * x;
    private static float Sine(float x) => 1 - Arithmetic.Cos(x * MathF.PI / 2);
    private static float Expo(float x) => x == 0 ? 0 : Arithmetic.Pow(2, 10 * (x - 1));

    /// <summary>A quarter circle; beyond its ends, where a long frame may lead, it stands still.</summary>
    private static float Circ(float x) => 1 - MathF.Sqrt(MathF.Max(0, 1 - x * x));

    private static float Elastic(float x) => Swing(x, 0.3f);
    private static float ElasticMixed(float x) => Swing(x, 0.45f);

    private static float Swing(float x, float period)
        => x == 1 ? 1 : -Arithmetic.Pow(2, 10 * (x - 1)) * Arithmetic.Sin((x - 1 - period / 4) * MathF.Tau / period);

    private static float Back(float x) => PullBack(x, Overshoot);
    private static float BackMixed(float x) => PullBack(x, Overshoot * 1.525f);

    private static float PullBack(float x, float overshoot) => x * x * ((overshoot + 1) * x - overshoot);

    private static float Bounce(float x) => 1 - Drop(1 - x);

    /// <summary>Four parabolas: a ball that falls and bounces three times.</summary>
    private static float Drop(float x) => x switch
    {
        < 1 / 2.75f => 7.5625f * x * x,
        < 2 / 2.75f => Arc(x - 1.5f / 2.75f, 0.75f),
        < 2.5f / 2.75f => Arc(x - 2.25f / 2.75f, 0.9375f),
        _ => Arc(x - 2.625f / 2.75f, 0.984375f),
    };

    private static float Arc(float x, float lift) => 7.5625f * x * x + lift;
}
