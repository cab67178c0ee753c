/*
 * Checks how RoutineRunner drives IEnumerator routines: when they resume, what they may yield and
 * what ends them. Each test starts routines for a Host, moves on with NextFrame, and reads the
 * texts in done or keepWaiting of the started routine. Start itself runs a routine up to its first
 * yield, so done can hold texts before any frame has passed.
 */
using System.Collections;
using KX;
using KX.Engine;

namespace Kx.Tests.Routines;

public class RoutineRunnerTests
{
    private readonly Host host = new();
    private readonly List<string> done = [];

    [Fact]
    public void EachYieldWaitsForTheNextFrame()
    {
        var routine = RoutineRunner.Start(Steps("a", "b"), host);
        // Frame has not advanced since Start, so this step must leave the routine at its first
        // yield.
        RoutineRunner.Step();
        Assert.Equal(["a"], done);
        NextFrame();
        Assert.Equal(["a", "b"], done);
        // After "b" the routine rests at its second yield and needs one more frame to leave its
        // loop.
        Assert.True(routine.keepWaiting);
        NextFrame();
        Assert.False(routine.keepWaiting);
    }

    [Fact]
    public void ANestedRoutineRunsToItsEndFirst()
    {
        RoutineRunner.Start(Outer(), host);
        NextFrame();
        Assert.Equal(["a", "b"], done);
        // The second frame both ends Steps and resumes Outer, so returning from a nested routine
        // costs no extra frame.
        NextFrame();
        Assert.Equal(["a", "b", "outer"], done);

        IEnumerator Outer()
        {
            yield return Steps("a", "b");
            done.Add("outer");
        }
    }

    /// <summary>
    /// At pace 0.5 a frame adds 0.05 game seconds, so 0.25 takes 5 frames; at pace 2 it adds 0.2,
    /// so 2 are enough. Real time gains 0.1 at any pace and passes 0.25 in the third frame.
    /// </summary>
    public static TheoryData<float, int, int> Waits => new()
    {
        // Pace of the game, then frames of a tenth of a second until 0.25 seconds have passed in game time and in real time.
        { 1, 3, 3 },
        { 0.5f, 5, 3 },
        { 2, 2, 3 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void SecondsPassInGameTimeOrInRealTime(float pace, int gameFrames, int realFrames)
    {
        Frame.TimeScale = pace;
        var game = RoutineRunner.Start(Wait(new WaitSeconds(0.25f)), host);
        var real = RoutineRunner.Start(Wait(new WaitRealSeconds(0.25f)), host);
        var (gameTook, realTook) = (0, 0);
        // Ten frames exceed the longest expected wait of 5, so a wait that never ends shows up as
        // 10.
        for (var frame = 0; frame < 10; frame++)
        {
            if (game.keepWaiting) gameTook++;
            if (real.keepWaiting) realTook++;
            NextFrame();
        }
        // The pace is static, so it is reset before the assertion, which would skip the reset if
        // it failed.
        Frame.TimeScale = 1;
        Assert.Equal((gameFrames, realFrames), (gameTook, realTook));
    }

    [Fact]
    public void ATokenHoldsARoutineUntilAllWorkIsDone()
    {
        var token = new ContinuationToken().Acquire().Acquire();
        var routine = RoutineRunner.Start(Wait(token.Await()), host);
        // Two were acquired, so one release still leaves the token held.
        token.Release();
        NextFrame();
        Assert.True(routine.keepWaiting);
        token.Release();
        NextFrame();
        Assert.False(routine.keepWaiting);
    }

    [Fact]
    public void AnErrorIsLoggedAndEndsOnlyItsRoutine()
    {
        var errors = new List<Exception?>();
        // A named function, so that the same listener can be taken off the static event again.
        void Listen(LogLevel level, string text, Exception? error) => errors.Add(error);
        Log.Written += Listen;
        var failing = RoutineRunner.Start(Fail(), host);
        RoutineRunner.Start(Steps("a", "b"), host);
        NextFrame();
        Log.Written -= Listen;

        Assert.IsType<InvalidOperationException>(Assert.Single(errors));
        Assert.False(failing.keepWaiting);
        Assert.Equal(["a", "b"], done);

        static IEnumerator Fail()
        {
            // Yielding first moves the error out of Start and into the step of the next frame.
            yield return null;
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void RoutinesEndWithTheirHost()
    {
        var other = new Host();
        RoutineRunner.Start(Steps("a", "never"), host);
        RoutineRunner.Start(Steps("b", "never"), other);
        // Stopping right after Start still leaves "c" in done, because Start has already run the
        // first part.
        RoutineRunner.Start(Steps("c", "never"), other).Stop();
        host.Destroy();
        RoutineRunner.StopAll(other);
        NextFrame();
        Assert.Equal(["a", "b", "c"], done);
    }

    private static void NextFrame()
    {
        Frame.Advance(0.1f);
        RoutineRunner.Step();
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
}
