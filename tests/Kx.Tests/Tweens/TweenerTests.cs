using KX;
using KX.Engine;

namespace Kx.Tests.Tweens;

public sealed class TweenerTests : IDisposable
{
    private readonly List<string> heard = [];

    public void Dispose() => Tweener.ClearAll();

    [Fact]
    public void ATweenReportsItsWayInRealTimeThenEnds()
    {
        Frame.TimeScale = 0;
        Start("thing").ease(Ease.InQuad);
        Step(0.5f, 3);
        Frame.TimeScale = 1;
        Assert.Equal(["thing 2.5", "thing 10", "thing complete"], heard);
    }

    [Fact]
    public void ARemovedTweenStaysWhereItIs()
    {
        Start("first");
        Start("second");
        Step(0.5f);
        Tweener.removeTweens("first");
        Step(0.5f);
        Assert.Equal(["first 5", "second 5", "second 10", "second complete"], heard);
    }

    [Fact]
    public void ListenersMayStartAndRemoveTweens()
    {
        Start("first").onComplete(() => Start("next"));
        Start("second").onUpdate(_ => Tweener.removeTweens("second"));
        Step(1);
        Assert.Equal(["first 10", "first complete", "second 10"], heard);
        Step(0.5f);
        Assert.Equal("next 5", heard[^1]);

        Tweener.ClearAll();
        Step(0.5f);
        Assert.Equal(4, heard.Count);
    }

    /// <summary>Windows open and close by tweens. Otherwise, players could no longer leave any window.</summary>
    [Fact]
    public void AnErrorDelaysOtherTweensByOnlyOneFrame()
    {
        Start("first").onUpdate(_ => throw new InvalidOperationException());
        Start("second");
        Assert.Throws<InvalidOperationException>(() => Step(0.5f));
        Step(0.5f);
        Assert.Equal(["first 5", "second 5"], heard);
    }

    [Fact]
    public void TweenSectionsRepeatWithDelaysUntilTargetIsDestroyed()
    {
        var thing = new Thing();
        var values = new List<float>();
        Tweener.addTween(thing, 1, 0, 10).addTarget(1, 0).delay(1).repeat().onUpdate(values.Add);
        Step(0.5f, 7);
        Assert.Equal([5, 10, 10, 5, 0, 0, 5], values); // the end of a section is reported even if a step goes beyond it
        thing.Destroy();
        Step(0.5f);
        Assert.Equal(7, values.Count);
    }

    private Tween Start(string thing)
        => Tweener.addTween(thing, 1, 0, 10).onUpdate(value => heard.Add($"{thing} {value}")).onComplete(() => heard.Add($"{thing} complete"));

    private static void Step(float seconds, int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            Frame.Advance(seconds);
            Tweener.Update();
        }
    }

    private sealed class Thing : EngineObject
    {
        public void Destroy() => IsDestroyed = true;
    }
}
