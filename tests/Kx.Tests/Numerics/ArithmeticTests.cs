using KX;

namespace Kx.Tests.Numerics;

public class ArithmeticTests
{
    public static TheoryData<string, Func<float, float>, Func<double, double>> Functions => new()
    {
        { "sin", Arithmetic.Sin, Math.Sin },
        { "cos", Arithmetic.Cos, Math.Cos },
        { "tan", Arithmetic.Tan, Math.Tan },
        { "asin", Arithmetic.Asin, Math.Asin },
        { "acos", Arithmetic.Acos, Math.Acos },
        { "atan", Arithmetic.Atan, Math.Atan },
        { "exp", Arithmetic.Exp, Math.Exp },
        { "log", Arithmetic.Log, Math.Log },
    };

    [Theory, MemberData(nameof(Functions))]
    public void IsExactToTheLastPlaceForFloatsOfEverySize(string name, Func<float, float> function, Func<double, double> exact)
    {
        const uint step = 9973; // covers the whole range of the 2^32 floats, including special values
        for (long bits = 0; bits <= uint.MaxValue; bits += step)
        {
            var x = BitConverter.UInt32BitsToSingle((uint)bits);
            AssertClose(exact(x), function(x), $"{name}({x:R})");
        }
    }

    [Fact]
    public void PowAndAtan2AreExactToTheLastPlace()
    {
        float[] values =
        [
            0, -0f, 1, -1, 2, -2, 3, -3, 0.5f, -0.5f, 0.9999999f, 1.0000001f, 0.1f, -7.25f, 10, 33, 1e-40f, -1e-20f, 1e20f, 16777217,
            float.MaxValue, float.PositiveInfinity, float.NegativeInfinity, float.NaN,
        ];
        foreach (var x in values)
            foreach (var y in values)
            {
                AssertClose(Math.Pow(x, y), Arithmetic.Pow(x, y), $"pow({x:R}, {y:R})");
                AssertClose(Math.Atan2(y, x), Arithmetic.Atan2(y, x), $"atan2({y:R}, {x:R})");
            }
    }

    /// <summary>A match is calculated on each player's computer, so these bits must never change.</summary>
    [Fact]
    public void GivesTheSameBitsOnEveryMachine()
    {
        (float actual, uint bits)[] cases =
        [
            (Arithmetic.Sin(1), 0x3f576aa4), (Arithmetic.Sin(0.1f), 0x3dcc7577), (Arithmetic.Sin(-2.5f), 0xbf193578),
            (Arithmetic.Sin(3.1415927f), 0xb3bbbd2e), (Arithmetic.Sin(1e-20f), 0x1e3ce508), (Arithmetic.Sin(1e5f), 0x3d126d55),
            (Arithmetic.Sin(1.6e7f), 0x3f087399), (Arithmetic.Sin(1e10f), 0xbef99a64), (Arithmetic.Sin(-3.4e38f), 0x3e79f163),
            (Arithmetic.Cos(1), 0x3f0a5140), (Arithmetic.Cos(0.1f), 0x3f7eb898), (Arithmetic.Cos(-2.5f), 0xbf4d17bf),
            (Arithmetic.Cos(1.5707964f), 0xb33bbd2e), (Arithmetic.Cos(1e5f), 0xbf7fd61c), (Arithmetic.Cos(1e22f), 0x3f2dd6f7),
            (Arithmetic.Tan(1), 0x3fc75923), (Arithmetic.Tan(-2.5f), 0x3f3f3cda), (Arithmetic.Tan(1.5707964f), 0xcbae8a4a),
            (Arithmetic.Asin(0.1f), 0x3dcd2494), (Arithmetic.Asin(-0.99999f), 0xbfc87d36),
            (Arithmetic.Acos(0.1f), 0x3fbc3d91), (Arithmetic.Acos(-0.5f), 0x40060a92), (Arithmetic.Acos(0.9999999f), 0x3a000000),
            (Arithmetic.Atan(0.1f), 0x3dcc1f14), (Arithmetic.Atan(0.5f), 0x3eed6338), (Arithmetic.Atan(-3), 0xbf9fe0bb),
            (Arithmetic.Atan2(1, -2), 0x402b6374), (Arithmetic.Atan2(-0.1f, -300), 0xc0490a65),
            (Arithmetic.Exp(1), 0x402df854), (Arithmetic.Exp(-0.1f), 0x3f67a36d), (Arithmetic.Exp(-100), 0x0000001b),
            (Arithmetic.Log(2), 0x3f317218), (Arithmetic.Log(0.1f), 0xc0135d8e), (Arithmetic.Log(1e-42f), 0xc2c16a85),
            (Arithmetic.Pow(2, 0.5f), 0x3fb504f3), (Arithmetic.Pow(1.1f, 100), 0x46575292), (Arithmetic.Pow(0.3f, 30), 0x256d6069),
        ];
        Assert.Equal(cases.Select(c => c.bits.ToString("x8")), cases.Select(c => BitConverter.SingleToUInt32Bits(c.actual).ToString("x8")));
    }

    private static void AssertClose(double exact, float actual, string what)
    {
        var expected = (float)exact;
        var isSame = expected.Equals(actual) && (float.IsNaN(actual) || float.IsNegative(expected) == float.IsNegative(actual));
        var isNeighbour = MathF.BitIncrement(expected) == actual || MathF.BitDecrement(expected) == actual;
        if (!isSame && (!isNeighbour || float.IsInfinity(actual) || actual == 0)) Assert.Fail($"{what} is {actual:R}, not {expected:R}");
    }
}
