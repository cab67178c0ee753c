/*
 * Tests the frames of FrameLoop: the order of their phases, what an error in a node does, and how
 * the stage is fitted to the window. Post queues input, Step runs the frame, Draw paints it, and
 * End closes it, which is when nodes marked by Destroy go. Nodes and handlers append words to the
 * shared list seen, whose order is then compared.
 */
using System.Collections;
using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;

namespace Stage.Tests.Scene;

public class FrameLoopTests
{
    private readonly FrameLoop loop = new();
    private readonly List<string> seen = [];

    private sealed class RecordingNode(List<string> seen) : Node
    {
        protected override void OnStarted() => seen.Add("started");
        protected override void Update(float elapsed) => seen.Add("update");
        protected override void LateUpdate(float elapsed) => seen.Add("late update");
        protected override void OnDestroyed() => seen.Add("destroyed");
    }

    private IEnumerator Tell(string what)
    {
        yield return null;
        seen.Add(what);
    }

    [Fact]
    public void AFrameHasAFixedOrder()
    {
        var node = loop.root.Add(new RecordingNode(seen));
        loop.Input += inputEvent => seen.Add($"input {inputEvent.key}");
        loop.BeforeDrawing += () => seen.Add("before drawing");
        loop.FrameEnded += _ => seen.Add("end");
        loop.Post(new(InputKind.KeyDown) { key = Key.A });
        Coroutines.Run(Tell("routine"), node);
        Tweener.addTween(node, 0.05f, 0, 1).onUpdate(_ => seen.Add("tween"));
        ThreadUtil.Init();
        // The thread only queues its action and doesn't wait for it. Join returns before Step, so
        // the action is certain to be there when the frame begins, and it runs between update and
        // tween.
        var other = new Thread(() => ThreadUtil.instance!.ExecuteOnMainThread(() => seen.Add("other thread"), async: true));
        other.Start();
        other.Join();
        // Marked before the frame, the node still goes through all of it and is destroyed at End.
        node.Destroy();

        loop.Step(0.1f);
        loop.End();
        ThreadUtil.Term();
        Assert.Equal(
            ["input A", "started", "update", "other thread", "tween", "routine", "late update", "before drawing", "end", "destroyed"], seen);
    }

    private sealed class FaultyNode : Node
    {
        protected override void Update(float elapsed) => throw new InvalidOperationException("update");
        protected override void Draw(Painter painter) => throw new InvalidOperationException("draw");
        protected override void OnDestroyed() => throw new InvalidOperationException("destroyed");
    }

    [Fact]
    public void AnErrorStopsOnlyTheNodeOrTheStepItHappensIn()
    {
        var faultyNode = loop.root.Add(new Node { position = new(50, 50) }).Add(new FaultyNode());
        var node = loop.root.Add(new RecordingNode(seen));
        // Without onError the exception leaves Step. The other node's start falls into this frame,
        // so it is missing from the list below.
        Assert.Throws<InvalidOperationException>(() => loop.Step(0.1f));
        seen.Clear();

        loop.onError = error => seen.Add($"{error.Message}!");
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        var painter = new Painter(pictures);
        faultyNode.Destroy();
        node.Destroy();
        loop.Step(0.1f);
        painter.Begin(surface.Canvas, 1);
        loop.Draw(painter);
        painter.End();
        loop.End();
        Assert.Equal(["update!", "update", "late update", "draw!", "destroyed!", "destroyed"], seen);
        // A canvas starts with a count of 1, so the shift to (50, 50) was undone although Draw
        // threw.
        Assert.Equal(1, surface.Canvas.SaveCount);
    }

    [Theory]
    [InlineData(1280, 720, 1, 1280, 720)]
    [InlineData(1920, 1080, 1, 1280, 720)]
    [InlineData(2560, 1080, 1, 1706.667f, 720)]
    [InlineData(1366, 768, 1, 1280.625f, 720)]
    [InlineData(1024, 768, 1, 1280, 960)]
    [InlineData(1280, 720, 1.6f, 800, 450)]
    public void FitsTheStageToTheWindow(float width, float height, float scale, float stageWidth, float stageHeight)
    {
        // The smaller of width / 1280 and height / 720 is the zoom: for 2560 by 1080 it is 1.5,
        // which gives 1706.667 by 720. A scale of 1.6 shrinks the stage to 1280 / 1.6 = 800.
        loop.Resize(new(width, height), scale);
        Assert.Equal(stageWidth, loop.root.size.x, 0.01f);
        Assert.Equal(stageHeight, loop.root.size.y, 0.01f);
        Assert.True(loop.root.size.x >= 1280 / scale && loop.root.size.y >= 720 / scale); // otherwise the interface would look enlarged
        loop.Input += inputEvent => seen.Add($"{inputEvent.position.x:0} {inputEvent.position.y:0}");
        loop.Post(new(InputKind.PointerMoved) { position = new(width, height) });
        loop.Step(0.1f);
        // Input is converted too: the window's far corner arrives as the stage's.
        Assert.Equal([$"{stageWidth:0} {stageHeight:0}"], seen);
    }
}
