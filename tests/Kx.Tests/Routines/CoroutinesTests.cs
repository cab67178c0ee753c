using System.Collections;
using KX;
using KX.Engine;

namespace Kx.Tests.Routines;

public class CoroutinesTests : IDisposable
{
    private readonly List<string> done = [];

    public void Dispose() => Coroutines.StopAll();

    public static TheoryData<string, Func<Action, IEnumerator>, int> Delays => new()
    {
        { "next frame", call => Coroutines.RunNextFrame(call), 2 },
        { "next frame with a state", call => Coroutines.RunNextFrame(call, state => state()), 2 },
        { "no frames", call => Coroutines.RunWaitFrames(call, 0), 0 },
        { "one frame", call => Coroutines.RunWaitFrames(call, 1), 1 },
        { "no seconds", call => Coroutines.RunWaitSeconds(call, 0), 0 },
        { "half a second", call => Coroutines.RunWaitSeconds(call, 0.5f), 5 },
    };

    [Theory]
    [MemberData(nameof(Delays))]
    public void CallsBackAfterSoManyPasses(string delay, Func<Action, IEnumerator> start, int passes)
    {
        start(() => done.Add(delay));
        for (var i = 0; i < passes; i++)
        {
            Assert.Empty(done);
            Pass();
        }
        Pass();
        Assert.Equal([delay], done);
    }

    [Fact]
    public void RoutinesStopByHandleByTagOrAllTogether()
    {
        var (first, second) = (new Host(), new Host());
        Coroutines.Stop(Coroutines.Run(Repeat("handle")));
        Coroutines.Run(Repeat("first"), first);
        Coroutines.Run(Repeat("second"), second);
        Coroutines.RunPersistent(Repeat("waiting"));
        done.Clear();

        Coroutines.StopAll(first);
        Pass();
        Assert.Equal(["waiting", "second"], done);

        Coroutines.StopAll();
        Pass();
        Assert.Equal(["waiting", "second"], done);
    }

    [Fact]
    public void AStepMayStartAndStopOthers()
    {
        var victim = Coroutines.Run(Repeat("victim"));
        Coroutines.Run(Meddle());
        Coroutines.Run(Repeat("last"));
        done.Clear();
        Pass();
        Assert.Equal(["victim", "started", "last", "started"], done);

        done.Clear();
        Pass();
        Assert.Equal(["last", "started"], done);

        IEnumerator Meddle()
        {
            yield return null;
            Coroutines.Stop(victim);
            Coroutines.Run(Repeat("started"));
        }
    }

    [Fact]
    public void AnErrorEndsItsRoutineAndThePass()
    {
        Coroutines.RunWaitFrames(() => throw new InvalidOperationException(), 1);
        Coroutines.RunWaitFrames(() => done.Add("other"), 1);
        Assert.Throws<InvalidOperationException>(Pass);
        Assert.Empty(done);
        Pass();
        Assert.Equal(["other"], done);
    }

    [Fact]
    public void AQueuedDelegateIsCalledOnceInTheNextFrame()
    {
        Delegate[] listeners = [Hear];
        Coroutines.AccumulateRunNextFrame("tag", listeners, "a");
        Coroutines.AccumulateRunNextFrame("tag", listeners, "a");
        Coroutines.AccumulateRunNextFrame("other tag", listeners, "a");
        Coroutines.instance.LateUpdate();
        Assert.Empty(done);

        Frame.Advance(0.1f);
        Coroutines.AccumulateRunNextFrame("tag", listeners, "b");
        Coroutines.instance.LateUpdate();
        Assert.Equal(["a"], done);

        Pass();
        Assert.Equal(["a", "b"], done);
    }

    [Fact]
    public void AQueuedDelegateThatFailsIsLogged()
    {
        var errors = new List<string?>();
        void Listen(LogLevel level, string text, Exception? error) => errors.Add(error?.Message);
        Log.Written += Listen;
        Coroutines.AccumulateRunNextFrame("tag", [Fail, Hear], "a");
        Pass();
        Log.Written -= Listen;

        Assert.Equal(["a failed"], errors);
        Assert.Equal(["a"], done);

        static void Fail(string text) => throw new InvalidOperationException(text + " failed");
    }

    [Fact]
    public void RunPersistentTellsWhenTheRoutineHasEnded()
    {
        Coroutines.RunPersistent(Coroutines.WaitForFrames(() => done.Add("routine"), 1), () => done.Add("complete"));
        Assert.Empty(done);
        Pass();
        Assert.Equal(["routine", "complete"], done);
    }

    [Fact]
    public void RunImmediatelyPausesOnlyForWaitObjects()
    {
        Coroutines.RunImmediately(Work(), new LongrunTimer(1, autoStart: true));
        Assert.Equal(["a", "inner", "b"], done);
        Pass();
        Assert.Equal(["a", "inner", "b", "c"], done);

        IEnumerator Work()
        {
            done.Add("a");
            yield return Coroutines.WaitForFrames(() => done.Add("inner"), 3);
            done.Add("b");
            yield return new WaitSeconds(100);
            done.Add("c");
        }
    }

    [Theory]
    [InlineData(0, 1000)]
    [InlineData(1, 1000)]
    [InlineData(15, 66)]
    public void TheBudgetFollowsTheFrameRate(int frameRate, long milliseconds)
        => Assert.Equal(milliseconds, new LongrunTimer(frameRate, autoStart: false).pauseTime);

    private static void Pass()
    {
        Frame.Advance(0.1f);
        RoutineRunner.Step();
        Coroutines.instance.LateUpdate();
    }

    private void Hear(string text) => done.Add(text);

    private IEnumerator Repeat(string name)
    {
        while (true)
        {
            done.Add(name);
            yield return null;
        }
    }
}
