using KX;
using Stage.Scene;

namespace Stage.Tests.Scene;

public class NodeTests
{
    private readonly FrameLoop loop = new();

    private sealed class RecordingNode(List<string> seen) : Node
    {
        protected override void OnCreated() => seen.Add("created");
        protected override void OnStarted() => seen.Add("started");
        protected override void OnEnabled() => seen.Add("enabled");
        protected override void OnDisabled() => seen.Add("disabled");
        protected override void Update(float elapsed) => seen.Add("update");
        protected override void LateUpdate(float elapsed) => seen.Add("late");
        protected override void OnDestroyed() => seen.Add("destroyed");
    }

    private void RunFrame()
    {
        loop.Step(0.1f);
        loop.End();
    }

    [Fact]
    public void NodeLifecycleEventsComeInOrder()
    {
        var seen = new List<string>();
        var group = loop.root.Add(new Node { active = false });
        var recordingNode = group.Add(new RecordingNode(seen));
        RunFrame();
        Assert.Empty(seen);

        group.active = true;
        RunFrame();
        group.active = false;
        RunFrame();
        group.active = true;
        recordingNode.Destroy();
        Assert.False(recordingNode.IsDestroyed);
        RunFrame();
        Assert.True(recordingNode.IsDestroyed);
        Assert.Equal(
            ["created", "enabled", "started", "update", "late", "disabled", "enabled", "update", "late", "disabled", "destroyed"],
            seen);
    }

    private sealed class Host(Node guest) : Node
    {
        protected override void Update(float elapsed)
        {
            if (guest.parent == null) Add(guest);
        }
    }

    [Fact]
    public void NodeAddedDuringUpdateIsUpdatedInSameFrame()
    {
        var seen = new List<string>();
        var guest = new RecordingNode(seen);
        guest.Add(new RecordingNode(seen));
        loop.root.Add(new Host(new Host(guest))); // the second host is added late as well
        RunFrame();
        Assert.Equal(["created", "enabled", "created", "enabled", "started", "started", "update", "update", "late", "late"], seen);
    }

    [Fact]
    public void WorldTransformLeadsThroughAllParents()
    {
        var outer = loop.root.Add(new Node { position = new(100, 50), scale = new(2, 2), angle = 90 });
        var inner = outer.Add(new Node { position = new(10, 0) });
        Assert.True(inner.worldTransform.Apply(new(0, 5)) == new Vector2(90, 70));
        Assert.True(inner.worldTransform.Inverse().Apply(new(90, 70)) == new Vector2(0, 5));
    }

    [Fact]
    public void CameraConvertsBetweenWorldAndScreen()
    {
        var camera = loop.root.Add(new Camera { size = new(800, 400), center = new(100, 100), orthographicSize = 100 });
        Assert.True(camera.WorldToScreen(new(100, 100)) == new Vector2(400, 200));
        Assert.True(camera.WorldToScreen(new(100, 150)) == new Vector2(400, 100));
        Assert.True(camera.ScreenToWorld(new(0, 400)) == new Vector2(-100, 0));
    }
}
