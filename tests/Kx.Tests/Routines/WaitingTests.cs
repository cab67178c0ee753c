/*
 * Checks waiting for an AsyncRequestOperation, which may end by callback, task or Complete, and
 * the counting of reports in Utilities.CallInSequence. Routines run through the static Coroutines,
 * so they move only when NextFrame advances Frame and steps them, and Dispose stops those left
 * over.
 */
using System.Collections;
using KX;
using KX.Engine;

namespace Kx.Tests.Routines;

public sealed class WaitingTests : IDisposable
{
    private readonly List<string> done = [];
    private Action<string>? answer;

    /// <summary>
    /// Runs after each test, even a failed one; a routine still waiting would otherwise go on in
    /// the steps of a later test.
    /// </summary>
    public void Dispose() => Coroutines.StopAll();

    [Fact]
    public void CoroutineContinuesInFrameOfFirstAnswer()
    {
        // The callback is kept in a field, so the test decides when the answer comes, whereas the
        // next operation is answered from within its own request.
        var question = new AsyncRequestOperation<string>(callback => answer = callback);
        var known = new AsyncRequestOperation<string>(callback => callback("known"));
        Coroutines.Run(Wait());
        NextFrame();
        Assert.Equal(["known"], done);
        answer!("first");
        // This comes before the routine resumes, yet the routine must still read the first answer.
        answer("second");
        NextFrame();
        Assert.Equal(["known", "first"], done);

        IEnumerator Wait()
        {
            yield return known.WaitActive();
            done.Add(known.answer);
            yield return question.WaitActive();
            done.Add(question.answer);
        }
    }

    [Fact]
    public void ErrorOfTaskIsThrownWhereItIsAwaited()
    {
        var work = new AsyncRequestOperation<string>(Task.FromException<string>(new FormatException("broken")));
        Assert.Equal("broken", work.Error?.Message);
        // Assert.Throws wants the exact type, so the error of the task must arrive unwrapped and
        // not inside an AggregateException.
        Assert.Throws<FormatException>(() => work.WaitActive().MoveNext());
        Assert.Throws<FormatException>(() => work.answer);
    }

    [Fact]
    public void WaitAllWaitsForLastOperation()
    {
        AsyncRequestOperation[] all = [new(), new(), new()];
        var waiting = Coroutines.Run(AsyncRequestOperation.WaitAll(all));
        // Completing in reverse makes the first operation the last to finish, so a wait that
        // watched only the end of the array would stop too early.
        foreach (var operation in all.Reverse())
        {
            Assert.True(waiting.keepWaiting);
            operation.Complete();
            NextFrame();
        }
        Assert.False(waiting.keepWaiting);
    }

    /// <summary>Each number stands for one of the items that report.</summary>
    [Theory]
    [InlineData(new int[0], "end")]
    [InlineData(new[] { 0, 1, 2 }, "end")]
    [InlineData(new[] { 2, 1, 2, 2 }, "")]
    [InlineData(new[] { 2, 1, 2, 0, 0 }, "end")]
    public void CallInSequenceEndsOnceWhenAllItemsReported(int[] reports, string expected)
    {
        var steps = new Dictionary<int, Action>();
        int[] items = reports.Length == 0 ? [] : [0, 1, 2];
        Utilities.CallInSequence(() => done.Add("end"), items, (item, report) => steps[item] = report);
        // In 2, 1, 2, 2 the repeated reports do not stand in for item 0, so nothing ends. In 2, 1,
        // 2, 0, 0 the first 0 ends it and the second adds no further "end".
        foreach (var item in reports) steps[item]();
        Assert.Equal(expected, string.Concat(done));
    }

    private static void NextFrame()
    {
        Frame.Advance(0.1f);
        Coroutines.Step();
    }
}
