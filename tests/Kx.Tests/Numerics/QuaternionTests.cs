using KX;

namespace Kx.Tests.Numerics;

public class QuaternionTests
{
    [Theory]
    [InlineData(0, 90, 0.5f, 45)]
    [InlineData(170, -170, 0.25f, 175)] // the shorter way, through 180
    [InlineData(-90, 30, 0, -90)]
    [InlineData(-90, 30, 1, 30)]
    [InlineData(60, 60, 0.5f, 60)]
    [InlineData(10, 10.001f, 1, 10.001f)]
    public void SlerpTurnsEvenlyTheShorterWay(float from, float to, float t, float expected)
    {
        var between = Quaternion.Slerp(Quaternion.AroundZ(from), Quaternion.AroundZ(to), t);
        Assert.Equal(expected, between.zAngle, 0.002f);
    }
}
