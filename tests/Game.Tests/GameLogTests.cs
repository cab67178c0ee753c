using KX;
using VL2;

namespace Game.Tests;

public sealed class GameLogTests : IDisposable
{
    private readonly HeardLog log = new();

    public void Dispose()
    {
        log.Dispose();
        (GameLog.Enabled, GameProfiler.Enabled) = (true, false);
    }

    [Fact]
    public void ATraceGrowsByEachNode()
    {
        GameLog.SetTrace("a", 1);
        Assert.Equal("1 / 2", GameLog.SetTrace("a", 2));
        Assert.Null(GameLog.SetTrace("a", null));
        Assert.Equal("1 / 2 / 3", GameLog.SetTrace("a", 3));
        Assert.Equal("<color=#FF0000>hi</color>", GameLog.GetColorTemplate("hi", new Color(1, 0, 0)));
    }

    [Fact]
    public void WatchesTellTheirNameAndReportAWrongId()
    {
        Assert.Equal(-1, GameProfiler.BeginWatch("off"));
        GameProfiler.Enabled = true;
        var (first, second) = (GameProfiler.BeginWatch("load"), GameProfiler.BeginWatchFormat("{0}!", "save"));
        GameProfiler.StopWatch(second);
        GameProfiler.StopWatch(second);
        GameProfiler.StopWatch(0);

        Assert.Equal(first + 1, second);
        Assert.Collection(log.texts,
            line => Assert.StartsWith($"[save! ID: {second}] STOPWATCH DURATION : ", line),
            line => Assert.Equal($"STOPWATCH error with id [{second}]", line));
    }

    [Fact]
    public void OneStepLetsOneWaitingRoutinePass()
    {
        GameProfiler.SkipAll(false); // whoever has seen the developers' panel has let all pass
        System.Collections.IEnumerator[] waiting = [GameProfiler.WaitNext("first"), GameProfiler.WaitNext("second")];
        Assert.All(waiting, gate => Assert.True(gate.MoveNext()));

        GameProfiler.MoveNext();
        Assert.Equal([false, true], waiting.Select(gate => gate.MoveNext()));
        GameProfiler.SkipAll(true);
        Assert.False(waiting[1].MoveNext());
    }
}
