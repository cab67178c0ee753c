/*
 * Checks that a HUDItem lands on the right screen point for a place in a camera's world or on the
 * screen itself. Each test starts from the constructor's scene, calls InitHUD, may move things and
 * step the loop, then reads the place through OnScreen or IsVisible. The item's parent is shifted
 * and doubled in size, so placing has to undo that transform.
 */
using KX;
using Stage.Scene;

namespace Stage.Tests.Kx;

public class HUDItemTests
{
    private readonly FrameLoop loop = new();
    private readonly Camera camera = new() { size = new(200, 100), orthographicSize = 50 };
    private readonly Node tower = new() { position = new(10, 20) };
    private readonly HUDItem item = new();

    public HUDItemTests()
    {
        loop.root.Add(camera).world.Add(new Node { position = new(5, 0) }).Add(tower);
        loop.root.Add(new Node { position = new(10, 0), scale = new(2, 2) }).Add(item);
    }

    [Fact]
    public void StaysOverWhatItFollows()
    {
        item.InitHUD(tower, camera, new(0, 5));
        // The tower is at (15, 20) and the offset lifts that to 25. The view's middle is (100, 50)
        // and y is turned round: 100 + 15 = 115, 50 - 25 = 25.
        Assert.Equal(new Vector2(115, 25), OnScreen());

        tower.position += new Vector2(10, 0);
        camera.center = new(0, 20);
        loop.Step(0.1f);
        Assert.Equal(new Vector2(125, 45), OnScreen());
        Assert.True(item.IsVisible());
    }

    [Fact]
    public void AFixedPointIsPlacedOnceAndWithoutTheOffsetOfBefore()
    {
        item.InitHUD(tower, camera, new(0, 5));
        item.InitHUD(new Vector2(-50, 0), camera, Vector2.zero);
        Assert.Equal(new Vector2(50, 50), OnScreen());

        camera.center = new(10, 0);
        loop.Step(0.1f);
        Assert.Equal(new Vector2(50, 50), OnScreen());
    }

    /// <summary>
    /// At one pixel per unit, -99 is 1 pixel inside the left edge, -100 falls on the edge, which
    /// counts as outside, and 150 gives 250, beyond the width of 200.
    /// </summary>
    [Theory]
    [InlineData(-99, true)]
    [InlineData(-100, false)]
    [InlineData(150, false)]
    public void KnowsWhetherItsPlaceIsInView(float x, bool expected)
    {
        item.InitHUD(new Vector2(x, 0), camera, Vector2.zero);
        Assert.Equal(expected, item.IsVisible());
    }

    [Fact]
    public void FollowsPartsOfTheScreenWithoutACamera()
    {
        var button = loop.root.Add(new Node { position = new(30, 40) });
        item.InitHUD(button, null, new(0, -10));
        Assert.Equal(new Vector2(30, 30), OnScreen());

        button.DestroyNow();
        loop.Step(0.1f);
        Assert.Equal(new Vector2(30, 30), OnScreen());
    }

    private Vector2 OnScreen() => item.worldTransform.Apply(Vector2.zero);
}
