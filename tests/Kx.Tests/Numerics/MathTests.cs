namespace Kx.Tests.Numerics;

public class MathTests
{
    [Theory]
    [InlineData(0, 10, 0.75f, 7)]
    [InlineData(10, 0, 0.75f, 3)]
    [InlineData(0, 10, 1.5f, 10)]
    [InlineData(5, 10, -1f, 5)]
    [InlineData(0, 123_456_789, 1f, 123_456_789)]
    public void LerpCutsAndStopsAtTheEnds(int a, int b, float t, int expected)
    {
        Assert.Equal(expected, KX.Math.Lerp(a, b, t));
        Assert.Equal(expected, KX.Math.Lerp((long)a, b, t));
    }

    [Theory]
    [InlineData(12, 10)]
    [InlineData(13, 15)]
    [InlineData(-12, -10)]
    public void RoundsToTheNearestFive(int value, int expected) => Assert.Equal(expected, KX.Math.RoundToFive(value));
}
