/*
 * Checks how ThreadUtil passes work from other threads to the main thread, a part played here by
 * the thread that runs the test and called Init. Work from other threads waits in a queue until
 * Update or Term runs it, while work from the main thread runs at once. The instance is static, so
 * the constructor and Dispose create and end it around each test.
 */
using KX;

namespace Kx.Tests;

public class ThreadUtilTests : IDisposable
{
    private readonly List<string> done = [];
    private readonly ThreadUtil queue;

    public ThreadUtilTests()
    {
        ThreadUtil.Init();
        queue = ThreadUtil.instance!;
    }

    /// <summary>
    /// One test has already called Term by itself, so a second call must be harmless.
    /// </summary>
    public void Dispose() => ThreadUtil.Term();

    [Fact]
    public void TasksOfOtherThreadsRunInOrderAtTheNextUpdate()
    {
        HandOver(() => done.Add("a"));
        // The inner call is made during Update on the main thread, so "b" runs at once and lands
        // between "a" and "c".
        HandOver(() => queue.ExecuteOnMainThread(() => done.Add("b"), async: true));
        HandOver(() => done.Add("c"));
        queue.ExecuteOnMainThread(() => done.Add("at once"), async: true);
        Assert.Equal(["at once"], done);
        queue.Update();
        Assert.Equal(["at once", "a", "b", "c"], done);
    }

    [Fact]
    public void AnErrorLeavesTheTasksBehindItForTheNextUpdate()
    {
        HandOver(() => throw new InvalidOperationException());
        HandOver(() => done.Add("behind"));
        Assert.Throws<InvalidOperationException>(queue.Update);
        Assert.Empty(done);
        // The failed task has left the queue, so this update does not throw again and reaches the
        // one behind it.
        queue.Update();
        Assert.Equal(["behind"], done);
    }

    [Fact]
    public void TermRunsWhatIsPending()
    {
        HandOver(() => done.Add("a"));
        ThreadUtil.Term();
        Assert.Equal(["a"], done);
        Assert.Null(ThreadUtil.instance);
    }

    [Fact]
    public void AWaitingThreadGoesOnWhenItsTaskHasRunOrFailed()
    {
        Exception? error = null;
        var worker = new Thread(() =>
        {
            // Without async the worker blocks until Update has run the task, which is why "task"
            // always comes before "worker".
            queue.ExecuteOnMainThread(() => done.Add("task"), async: false);
            done.Add("worker");
            error = Record.Exception(() => queue.ExecuteOnMainThread(() => throw new InvalidOperationException(), async: false));
        });
        worker.Start();
        // The loop must keep updating, or the worker would wait forever. The error of the second
        // task breaks out of the loop here and also reaches the waiting worker.
        Assert.Throws<InvalidOperationException>(() => { while (worker.IsAlive) queue.Update(); });
        worker.Join();

        Assert.Equal(["task", "worker"], done);
        Assert.IsType<InvalidOperationException>(error);
    }

    /// <summary>
    /// Joining each worker before the next one starts fixes the order of the queue. The hand-over
    /// must be async, because a worker waiting for Update would never end and Join would hang.
    /// </summary>
    private void HandOver(Action task)
    {
        var worker = new Thread(() => queue.ExecuteOnMainThread(task, async: true));
        worker.Start();
        worker.Join();
    }
}
