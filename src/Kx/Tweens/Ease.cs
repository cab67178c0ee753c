namespace KX;

/// <summary>
/// Easing functions from 0 to 1. In each family, the In form starts slowly and the Out form ends slowly. InOut and OutIn are combined from both.
/// </summary>
public static class Ease
{
    private const float Overshoot = 1.70158f;

    /// <summary>The families in the order of <see cref="Type"/>. Some have a different curve for the InOut form.</summary>
    private static readonly (Func<float, float> curve, Func<float, float>? mixed)[] families =
    [
        (t => t * t, null),
        (t => t * t * t, null),
        (t => t * t * t * t, null),
        (t => t * t * t * t * t, null),
        (t => 1 - Arithmetic.Cos(t * MathF.PI / 2), null),
        (t => t == 0 ? 0 : Arithmetic.Pow(2, 10 * (t - 1)), null),
        (t => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t)), null),
        (t => Swing(t, 0.3f), t => Swing(t, 0.45f)),
        (t => PullBack(t, Overshoot), t => PullBack(t, Overshoot * 1.525f)),
        (t => 1 - Drop(1 - t), null),
    ];

    private static readonly Func<float, float>[] all = [.. Enum.GetValues<Type>().Select(Create)];

    // the functions that code uses directly
    public static readonly Func<float, float>
        InQuad = GetByType(Type.InQuad), OutQuad = GetByType(Type.OutQuad), InCubic = GetByType(Type.InCubic), OutCubic = GetByType(Type.OutCubic),
        InOutCubic = GetByType(Type.InOutCubic), InOutSine = GetByType(Type.InOutSine), OutBack = GetByType(Type.OutBack),
        OutBounce = GetByType(Type.OutBounce);

    /// <summary>The names of the curves in files. The curves are calculated from the numbers, so the numbers must not change.</summary>
    public enum Type : byte
    {
        Linear = 0,
        InQuad = 1, OutQuad = 2, InOutQuad = 3,
        InCubic = 4, OutCubic = 5, InOutCubic = 6,
        InQuart = 7, OutQuart = 8, InOutQuart = 9,
        InQuint = 10, OutQuint = 11, InOutQuint = 12,
        InSine = 13, OutSine = 14, InOutSine = 15,
        InExpo = 16, OutExpo = 17, InOutExpo = 18,
        InCirc = 19, OutCirc = 20, InOutCirc = 21,
        InElastic = 22, OutElastic = 23, InOutElastic = 24,
        InBack = 25, OutBack = 26, InOutBack = 27,
        InBounce = 28, OutBounce = 29, InOutBounce = 30,
        OutInQuad = 31, OutInCubic = 32, OutInQuart = 33, OutInQuint = 34, OutInSine = 35,
        OutInExpo = 36, OutInCirc = 37, OutInElastic = 38, OutInBack = 39, OutInBounce = 40,
    }

    public static Func<float, float> GetByType(Type type) => all[(int)type];

    private static Func<float, float> Create(Type type)
    {
        if (type == Type.Linear) return t => t;
        var number = type - Type.InQuad;
        var (family, form) = type < Type.OutInQuad ? (number / 3, number % 3) : (type - Type.OutInQuad, 3);
        // these two names are swapped: InOutBounce begins with the Out form
        if (type is Type.InOutBounce or Type.OutInBounce) form = 5 - form;
        var (curve, mixed) = families[family];
        return form switch
        {
            0 => curve,
            1 => t => Reverse(curve, t),
            2 => t => t < 0.5f ? (mixed ?? curve)(2 * t) / 2 : (1 + Reverse(mixed ?? curve, 2 * t - 1)) / 2,
            _ => t => t < 0.5f ? Reverse(curve, 2 * t) / 2 : (1 + curve(2 * t - 1)) / 2,
        };
    }

    private static float Reverse(Func<float, float> curve, float t) => t == 1 ? 1 : 1 - curve(1 - t);

    /// <summary>A spring that swings wider and wider.</summary>
    private static float Swing(float t, float period)
        => t == 1 ? 1 : -Arithmetic.Pow(2, 10 * (t - 1)) * Arithmetic.Sin((t - 1 - period / 4) * MathF.Tau / period);

    /// <summary>First moves back a little.</summary>
    private static float PullBack(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    /// <summary>A ball that falls and bounces three times: four parabolas.</summary>
    private static float Drop(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => Bounce(t - 1.5f / 2.75f, 0.75f),
        < 2.5f / 2.75f => Bounce(t - 2.25f / 2.75f, 0.9375f),
        _ => Bounce(t - 2.625f / 2.75f, 0.984375f),
    };

    private static float Bounce(float t, float lift) => 7.5625f * t * t + lift;
}
