using VL2.Views.Ground;

namespace Game.Tests.Views;

public class MovingSceneryTests
{
    /// <summary>The path leads 100 to the right and 50 up.</summary>
    [Theory]
    [InlineData(0, false, 0, 0, false)]
    [InlineData(5, false, 50, 0, false)]
    [InlineData(12, false, 100, 20, false)]
    [InlineData(18, false, 100, 20, true)]
    [InlineData(25, false, 50, 0, true)]
    [InlineData(31, false, 10, 0, false)]
    [InlineData(25, true, 100, 50, false)]
    public void AMoverGoesToTheEndOfItsPathAndBack(float seconds, bool once, float x, float y, bool isLeft)
    {
        var (position, goesLeft) = new MovingScenery { way = [new(0, 0), new(100, 0), new(100, 50)], speed = 10, once = once }.Find(seconds);
        Assert.Equal((x, y), (float.Round(position.x), float.Round(position.y)));
        if (y == 0) Assert.Equal(isLeft, goesLeft);
    }

    /// <summary>Things that go in a circle never turn back, so others can follow them.</summary>
    [Theory]
    [InlineData(15, 100, 50)]
    [InlineData(35, 50, 0)]
    public void AMoverCirclesOnAClosedPath(float seconds, float x, float y)
    {
        var (position, _) = new MovingScenery { way = [new(0, 0), new(100, 0), new(100, 50), new(0, 50), new(0, 0)], speed = 10 }.Find(seconds);
        Assert.Equal((x, y), (float.Round(position.x), float.Round(position.y)));
    }
}
