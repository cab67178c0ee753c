using KX;

namespace Kx.Tests.Tweens;

public class TweenerTests
{
    private readonly Tweener tweener = new();
    private readonly List<string> heard = [];

    [Fact]
    public void ATweenReportsItsWayThenEnds()
    {
        Start(1, 0, 10);
        Step(0.25f, 5);
        Assert.Equal(["begin", "2.5", "5", "7.5", "10", "complete"], heard);
        Assert.Empty(tweener.GetTweens());
    }

    [Fact]
    public void NothingHappensBeforeTheDelayIsOverAndThenTheWholeStepCounts()
    {
        Start(1, 0, 10).delay(0.5f);
        Step(0.3f);
        Assert.Empty(heard);
        Step(0.3f);
        Assert.Equal(["begin", "3"], heard);
    }

    [Fact]
    public void TimeStandingStillKeepsATweenWaiting()
    {
        Start(0, 0, 10);
        Step(0);
        Assert.Empty(heard);
        Step(0.1f);
        Assert.Equal(["begin", "10", "complete"], heard);
    }

    [Fact]
    public void TimeLeftOverGoesIntoTheNextLegAndIsDroppedAtTheEnd()
    {
        Start(1, 0, 10).addTarget(1, 30).repeat(2);
        Step(0.75f, 4);
        Assert.Equal(["begin", "7.5", "20", "30", "7.5"], heard);
    }

    [Fact]
    public void ALegWithoutDurationJumpsToItsEnd()
    {
        Start(1, 0, 10).addTarget(0, 50).addTarget(1, 60);
        Step(1.25f);
        Assert.Equal(["begin", "50"], heard);
    }

    [Theory]
    [InlineData(1, 1, false)]
    [InlineData(3, 1, false)]
    [InlineData(-1, 6, true)]
    [InlineData(0, 6, true)]
    [InlineData(-2, 0, true)]
    public void RepetitionsDecideHowOftenItCompletes(int loops, int completions, bool goesOn)
    {
        Start(1, 0, 1).repeat(loops);
        Step(1, 6);
        Assert.Equal(completions, heard.Count(what => what == "complete"));
        Assert.Equal(goesOn, tweener.Count > 0);
    }

    [Fact]
    public void AReflectedTweenComesBackTheSameWay()
    {
        Start(1, 0, 16).ease(Ease.InQuad).reflect();
        Step(0.25f, 8);
        Assert.Equal(["begin", "1", "4", "9", "16", "9", "4", "1", "0", "complete"], heard);
    }

    [Fact]
    public void ATweenMayStartPartWay()
    {
        Start(2, 0, 10).setValue(0.5f);
        Step(0.5f);
        Assert.Equal(["begin", "7.5"], heard);
    }

    [Fact]
    public void ListenersGetCopiesOfValues()
    {
        var seen = new List<int>();
        tweener.addTween((count: 1, 0), 1, 0, 1)
            .onUpdate((target, _) => { seen.Add(target.count); target.count = 9; })
            .onUpdate((target, _) => seen.Add(target.count));
        Step(0.1f, 2);
        Assert.Equal([1, 1, 1, 1], seen);
    }

    [Fact]
    public void TheTwoGlobalTweenersFollowTheirClocks()
    {
        var values = new List<string>();
        TweenerGlobal.instance.addTween("real", 10, 0, 10).onUpdate((name, value) => values.Add(name + value));
        TweenerGlobal.gameTimeInstance.addTween("game", 10, 0, 10).onUpdate((name, value) => values.Add(name + value));
        KX.Engine.Frame.TimeScale = 0.5f;
        KX.Engine.Frame.Advance(2);
        KX.Engine.Frame.TimeScale = 1;
        TweenerGlobal.Update();
        TweenerGlobal.instance.ClearAll();
        TweenerGlobal.gameTimeInstance.ClearAll();
        Assert.Equal(["real2", "game1"], values);
    }

    [Fact]
    public void ASteadyTweenAllocatesNothing()
    {
        var last = 0f;
        tweener.addTween(this, 1, 0, 1).ease(Ease.OutBack).reflect().repeat().onUpdate((_, value) => last = value);
        Step(0.01f, 300);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step(0.01f, 300);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.NotEqual(0, last);
    }

    private Tweener.Tween<string> Start(float duration, float start, float end)
        => tweener.addTween("thing", duration, start, end)
            .onBegin(() => heard.Add("begin"))
            .onUpdate((_, value) => heard.Add($"{value}"))
            .onComplete(() => heard.Add("complete"))
            .onCancel(() => heard.Add("cancel"));

    private void Step(float seconds, int times = 1)
    {
        for (var i = 0; i < times; i++) tweener.Update(seconds);
    }
}
