using KX;
using Stage.Scene;

namespace Stage.Tests.Scene;

public class HUDItemTests
{
    [Fact]
    public void HUDItemFollowsItsNodeUntilItIsDestroyed()
    {
        var loop = new FrameLoop();
        var camera = loop.root.Add(new Camera { size = new(200, 100), orthographicSize = 50 });
        var tower = camera.world.Add(new Node { position = new(5, 0) }).Add(new Node { position = new(10, 20) });
        var item = loop.root.Add(new Node { position = new(10, 0), scale = new(2, 2) }).Add(new HUDItem());
        item.InitHUD(tower, camera, new(0, 5));
        Assert.Equal(new Vector2(115, 25), OnScreen());

        tower.position += new Vector2(10, 0);
        camera.center = new(0, 20);
        loop.Step(0.1f);
        Assert.Equal(new Vector2(125, 45), OnScreen());

        tower.DestroyNow();
        camera.center = new(0, 0);
        loop.Step(0.1f);
        Assert.Equal(new Vector2(125, 45), OnScreen());

        Vector2 OnScreen() => item.worldTransform.Apply(Vector2.zero);
    }
}
