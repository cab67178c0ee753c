namespace KX;

/// <summary>Powers and logarithms.</summary>
public static partial class Arithmetic
{
    private const double Ln2 = 0.6931471805599453;

    public static float Exp(float x) => (float)ExpOf(x);

    /// <summary>The natural logarithm.</summary>
    public static float Log(float x) => (float)LogOf(x);

    public static float Pow(float x, float exponent)
    {
        if (exponent == 0 || x == 1) return 1;
        var isWhole = MathF.Floor(exponent) == exponent;
        if (x < 0 && !isWhole && float.IsFinite(x)) return float.NaN;
        var size = x == -1 ? 1 : ExpOf(exponent * LogOf(double.Abs(x)));
        var isOdd = isWhole && MathF.Floor(exponent / 2) != exponent / 2;
        return (float)(isOdd ? double.CopySign(size, x) : size);
    }

    private static double ExpOf(double x)
    {
        // beyond these limits the result doesn't fit into a float
        if (x > 90) return double.PositiveInfinity;
        if (x < -110) return 0;
        if (double.IsNaN(x)) return x;
        var doublings = double.Floor(x / Ln2 + 0.5);
        return ExpNearZero(x - doublings * Ln2) * PowerOfTwo((int)doublings);
    }

    private static double ExpNearZero(double x) =>
        1 + x * (1 + x * (1.0 / 2 + x * (1.0 / 6 + x * (1.0 / 24 + x * (1.0 / 120 + x * (1.0 / 720 + x * (1.0 / 5040
            + x * (1.0 / 40320 + x * (1.0 / 362880 + x / 3628800)))))))));

    private static double PowerOfTwo(int exponent) => BitConverter.Int64BitsToDouble((long)(exponent + 1023) << 52);

    private static double LogOf(double x)
    {
        if (!(x > 0)) return x == 0 ? double.NegativeInfinity : double.NaN;
        if (double.IsPositiveInfinity(x)) return x;
        const double sqrt2 = 1.4142135623730951;
        var doublings = (int)(BitConverter.DoubleToInt64Bits(x) >> 52) - 1023;
        var rest = x / PowerOfTwo(doublings);
        if (rest > sqrt2)
        {
            rest /= 2;
            doublings++;
        }
        return doublings * Ln2 + LogNearOne(rest);
    }

    private static double LogNearOne(double x)
    {
        var t = (x - 1) / (x + 1);
        var s = t * t;
        return 2 * t * (1 + s * (1.0 / 3 + s * (1.0 / 5 + s * (1.0 / 7 + s * (1.0 / 9 + s * (1.0 / 11 + s * (1.0 / 13
            + s / 15)))))));
    }
}
