/*
 * Checks AsyncRequestOperation and the helpers that run, combine or finish routines. Request
 * writes the start and end of its work to done, while Outer and Name form a nested routine that
 * does the same. Routines started with RunPersistent move on only in NextFrame, whereas
 * CoroutineTools.WaitCoroutine runs a routine to its end within the call.
 */
using System.Collections;
using KX;
using KX.Engine;
using Tools;
using Tools.AsyncOperations;

namespace Kx.Tests.Tools;

public class AsyncOperationTests
{
    private readonly List<string> done = [];

    [Fact]
    public void ARequestRunsOnceHoweverManyWaitForIt()
    {
        var request = new Request(done);
        var first = Coroutines.RunPersistent(request.Execute());
        // The request is already active, so this second routine waits for the same run and does
        // not initialize it again.
        var second = Coroutines.RunPersistent(request.Execute());
        Assert.Equal(["initialize"], done);
        Assert.True(request.Active && second.keepWaiting);

        NextFrame();
        NextFrame();
        Assert.Equal(["initialize", "complete"], done);
        Assert.False(first.keepWaiting || second.keepWaiting || request.Active);

        // Executing a finished request returns without another run, so done keeps its two entries.
        CoroutineTools.WaitCoroutine(request.Execute());
        Assert.Equal(2, done.Count);
    }

    [Fact]
    public void ARequestWithAnErrorDoesNotStart()
    {
        // The error is set before Execute, so the request counts as done and neither of its two
        // hooks is called.
        var request = new Request(done, "broken");
        CoroutineTools.WaitCoroutine(request.Execute());
        Assert.True(request.IsDone);
        Assert.Empty(done);
    }

    [Fact]
    public void WaitAllEndsWithTheLastRoutineEvenIfOneFails()
    {
        // The failing routine throws in the first frame and then counts as ended. The wait of two
        // frames lasts longest and decides when all are finished.
        var all = Coroutines.RunPersistent(new[] { Name("a"), Fail(), Coroutines.WaitForFrames(null, 2) }.WaitAll());
        NextFrame();
        Assert.True(all.keepWaiting);
        NextFrame();
        NextFrame();
        Assert.False(all.keepWaiting);
        // With no routines there is nothing to wait for, so the very first move already reports
        // the end.
        Assert.False(Array.Empty<IEnumerator>().WaitAll().MoveNext());

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void ARoutineRunsToItsEndAtOnceWithAllItYields()
    {
        CoroutineTools.WaitCoroutine(null);
        // No frame passes here, so the nested routines have to be run as well, each to its end
        // before Outer goes on.
        CoroutineTools.WaitCoroutine(Outer());
        Assert.Equal(["a", "b", "outer"], done);
    }

    [Fact]
    public void ARoutineTurnsIntoItsValues()
    {
        // After each move Current must equal the count at that moment, and when the values run out
        // Outer must have finished.
        var counts = CoroutineTools.WaitCoroutine(Outer(), () => done.Count);
        while (counts.MoveNext()) Assert.Equal(done.Count, counts.Current);
        Assert.Equal(["a", "b", "outer"], done);
    }

    private static void NextFrame()
    {
        Frame.Advance(0.1f);
        RoutineRunner.Step();
    }

    private IEnumerator Outer()
    {
        yield return Name("a");
        yield return Name("b");
        yield return null;
        done.Add("outer");
    }

    private IEnumerator Name(string name)
    {
        yield return null;
        done.Add(name);
    }

    private sealed class Request : AsyncRequestOperation
    {
        private readonly List<string> done;

        public Request(List<string> done, string error = "")
        {
            this.done = done;
            Error = error;
        }

        /// <summary>
        /// This is the work of the request; its one yield keeps it active beyond the call to
        /// Execute, so a second caller can join it.
        /// </summary>
        protected override IEnumerator MoveNext()
        {
            yield return null;
        }

        protected override void OnInitialize() => done.Add("initialize");
        protected override void OnComplete() => done.Add("complete");
    }
}
