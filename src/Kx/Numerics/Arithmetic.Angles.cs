namespace KX;

/// <summary>Functions of angles, all in radians.</summary>
public static partial class Arithmetic
{
    private const double HalfPi = double.Pi / 2;

    public static float Sin(float angle)
    {
        var (quarter, rest) = SplitIntoQuarters(angle);
        return (float)SinOfQuarters(quarter, rest);
    }

    public static float Cos(float angle)
    {
        var (quarter, rest) = SplitIntoQuarters(angle);
        return (float)SinOfQuarters(quarter + 1, rest);
    }

    public static float Tan(float angle)
    {
        var (quarter, rest) = SplitIntoQuarters(angle);
        return (float)(SinOfQuarters(quarter, rest) / SinOfQuarters(quarter + 1, rest));
    }

    public static float Asin(float sine) => (float)AngleOf(sine, double.Sqrt((1.0 - sine) * (1.0 + sine)));

    public static float Acos(float cosine) => (float)AngleOf(double.Sqrt((1.0 - cosine) * (1.0 + cosine)), cosine);

    public static float Atan(float tangent) => (float)AngleOf(tangent, 1);

    /// <summary>The angle from the x axis to the point (x, y), between -π and π.</summary>
    public static float Atan2(float y, float x) => (float)AngleOf(y, x);

    private static double SinOfQuarters(int quarter, double rest)
    {
        var value = (quarter & 1) == 0 ? SinNearZero(rest) : CosNearZero(rest);
        return (quarter & 2) == 0 ? value : -value;
    }

    /// <summary>The series of the sine, with enough terms for an eighth of a turn.</summary>
    private static double SinNearZero(double x)
    {
        var s = x * x;
        return x + x * s * (-1.0 / 6 + s * (1.0 / 120 + s * (-1.0 / 5040 + s * (1.0 / 362880 + s * (-1.0 / 39916800
            + s / 6227020800)))));
    }

    private static double CosNearZero(double x)
    {
        var s = x * x;
        return 1 + s * (-1.0 / 2 + s * (1.0 / 24 + s * (-1.0 / 720 + s * (1.0 / 40320 + s * (-1.0 / 3628800
            + s / 479001600)))));
    }

    /// <summary>
    /// Splits the angle into whole quarter turns and a rest of at most an eighth of a turn. The number of quarter turns can leave out whole turns,
    /// which don't affect the result.
    /// </summary>
    private static (int quarter, double rest) SplitIntoQuarters(float angle)
    {
        // π/2 in two pieces: the first is so short that its products below are exact
        const double halfPiStart = 1.570796325802803, halfPiEnd = 9.920935796805404e-10;
        if (!(double.Abs(angle) < 1 << 24)) return SplitHugeAngle(angle);
        var quarters = double.Floor(angle / HalfPi + 0.5);
        return ((int)quarters, angle - quarters * halfPiStart - quarters * halfPiEnd);
    }

    /// <summary>
    /// Splits an angle with an absolute value of 2^24 or more. It is multiplied by 2/π as a 128-bit integer. The two highest bits of the product
    /// count the quarter turns, so that whole turns simply overflow.
    /// </summary>
    private static (int quarter, double rest) SplitHugeAngle(float angle)
    {
        if (!float.IsFinite(angle)) return (0, double.NaN);
        var bits = BitConverter.SingleToInt32Bits(angle);
        var digits = (UInt128)(uint)(bits & 0x7fffff | 0x800000);
        var shift = (bits >> 23 & 0xff) - 150;
        var quartersPerUnit = twoOverPi << shift | twoOverPiContinued >> 128 - shift;
        var turn = digits * quartersPerUnit;
        var quarter = (int)(turn + (UInt128.One << 125) >> 126);
        var rest = (long)(turn >> 62) * (HalfPi / 18446744073709551616.0);
        return angle < 0 ? (-quarter, -rest) : (quarter, rest);
    }

    private static readonly UInt128 twoOverPi = new(0x28be60db9391054a, 0x7f09d5f47d4d3770);
    private static readonly UInt128 twoOverPiContinued = new(0x36d8a5664f10e410, 0x7f9458eaf7aef158);

    private static double AngleOf(double y, double x)
    {
        double rise = double.Abs(y), run = double.Abs(x);
        var angle = rise == run ? (rise == 0 ? 0 : HalfPi / 2)
            : rise > run ? HalfPi - AtanUpToOne(run / rise)
            : AtanUpToOne(rise / run);
        if (double.IsNegative(x)) angle = double.Pi - angle;
        return double.CopySign(angle, y);
    }

    private static double AtanUpToOne(double x)
    {
        // angles above 15 degrees are measured from 30 degrees, so that the series stays short
        const double tan15 = 0.2679491924311227, tan30 = 0.5773502691896258;
        return x > tan15 ? double.Pi / 6 + AtanNearZero((x - tan30) / (1 + x * tan30)) : AtanNearZero(x);
    }

    private static double AtanNearZero(double x)
    {
        var s = x * x;
        return x + x * s * (-1.0 / 3 + s * (1.0 / 5 + s * (-1.0 / 7 + s * (1.0 / 9 + s * (-1.0 / 11 + s * (1.0 / 13
            + s * (-1.0 / 15 + s / 17)))))));
    }
}
