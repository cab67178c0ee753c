using KX;
using VL2;

namespace Simulation.Tests;

public class VectorExtTests
{
    private static readonly Vector3 x = new(1, 0, 0), y = new(0, 1, 0), z = new(0, 0, 1);

    [Fact]
    public void ATurnAboutAnAxisIsMeasuredWithItsSign()
    {
        Assert.Equal(90, Vector3Ext.AngleSigned(x, y, z), 4);
        Assert.Equal(-90, Vector3Ext.AngleSigned(x, y, -z), 4);
        Assert.Equal(-135, Vector2Ext.AngleSigned(new(1, 0), new(-1, -1), z), 4);
        Assert.Equal(30, Vector3Ext.AngleSigned(x, x.Rotate(30, z), z), 4);
    }

    [Fact]
    public void VectorsTurnInDegrees()
    {
        Assert.True(x.Rotate(90, z * 5) == y);
        Assert.True(x.Rotate(90) == -z);
        Assert.True(x.Rotate(90, Vector3.zero) == x);
        Assert.True(new Vector3(3, 1, 7).RotateAround(new(2, 1, 0), 90, z) == new Vector3(2, 2, 7));
    }
}
