using System.Collections;
using KX;
using KX.Engine;

namespace Kx.Tests.Routines;

public sealed class CoroutinesTests : IDisposable
{
    private readonly Host host = new();
    private readonly List<string> done = [];

    public void Dispose() => Coroutines.StopAll();

    [Fact]
    public void EachYieldWaitsForTheNextFrame()
    {
        var routine = Coroutines.Run(Steps("a", "b"), host);
        Coroutines.Step();
        Assert.Equal(["a"], done);
        NextFrame();
        Assert.Equal(["a", "b"], done);
        Assert.True(routine.keepWaiting);
        NextFrame();
        Assert.False(routine.keepWaiting);
    }

    [Fact]
    public void ANestedRoutineRunsToItsEndFirst()
    {
        Coroutines.Run(Outer());
        NextFrame();
        Assert.Equal(["a", "b"], done);
        NextFrame();
        Assert.Equal(["a", "b", "outer"], done);

        IEnumerator Outer()
        {
            yield return Steps("a", "b");
            done.Add("outer");
        }
    }

    public static TheoryData<float, int, int> Waits => new()
    {
        // The pace of the game, and how many frames of 0.1 seconds it takes until 0.25 seconds have passed in game time and in real time.
        { 1, 3, 3 },
        { 0.5f, 5, 3 },
        { 2, 2, 3 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void WaitsCountGameTimeOrRealTime(float pace, int gameFrames, int realFrames)
    {
        Frame.TimeScale = pace;
        var game = Coroutines.RunWaitSeconds(() => done.Add("called"), 0.25f, host);
        var real = Coroutines.Run(Wait(new WaitRealSeconds(0.25f)));
        var (gameTook, realTook) = (0, 0);
        for (var frame = 0; frame < 10; frame++)
        {
            if (game.keepWaiting) gameTook++;
            if (real.keepWaiting) realTook++;
            Assert.Equal(game.keepWaiting, done.Count == 0);
            NextFrame();
        }
        Frame.TimeScale = 1;
        Assert.Equal((gameFrames, realFrames), (gameTook, realTook));
    }

    [Fact]
    public void NestedRunNextFrameWaitsAnotherFrame()
    {
        Coroutines.RunNextFrame(() => Coroutines.RunNextFrame(() => done.Add("called")));
        Coroutines.Step();
        NextFrame();
        Assert.Empty(done);
        NextFrame();
        Assert.Equal(["called"], done);
    }

    [Fact]
    public void AnErrorIsLoggedAndEndsOnlyItsRoutine()
    {
        var errors = new List<Exception?>();
        void Listen(LogLevel level, string text, Exception? error) => errors.Add(error);
        Log.Written += Listen;
        var failing = Coroutines.RunNextFrame(() => throw new InvalidOperationException());
        Coroutines.Run(Steps("a", "b"));
        NextFrame();
        Log.Written -= Listen;

        Assert.IsType<InvalidOperationException>(Assert.Single(errors));
        Assert.False(failing.keepWaiting);
        Assert.Equal(["a", "b"], done);
    }

    [Fact]
    public void RoutinesEndWithTheirHost()
    {
        var other = new Host();
        Coroutines.Run(Steps("a", "never"), host);
        Coroutines.Run(Steps("b", "never"), other);
        Coroutines.Run(Steps("c", "never"), other).Stop();
        Coroutines.Run(Steps("d", "e", "never"));
        host.Destroy();
        Coroutines.StopAll(other);
        NextFrame();
        Assert.Equal(["a", "b", "c", "d", "e"], done);

        Coroutines.StopAll();
        NextFrame();
        Assert.Equal(5, done.Count);
    }

    private static void NextFrame()
    {
        Frame.Advance(0.1f);
        Coroutines.Step();
    }

    private static IEnumerator Wait(WaitObject wait)
    {
        yield return wait;
    }

    private IEnumerator Steps(params string[] names)
    {
        foreach (var name in names)
        {
            done.Add(name);
            yield return null;
        }
    }

    private sealed class Host : EngineObject
    {
        public void Destroy() => IsDestroyed = true;
    }
}
