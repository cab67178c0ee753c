namespace Server.Tests;

public sealed class ActionQueueTests
{
    [Fact]
    public void ActionsRunOneAtATimeAndInOrder()
    {
        const int Threads = 8, Things = 20_000;
        var queue = new ActionQueue();
        var next = new int[Threads];
        var done = 0;
        Parallel.For(0, Threads, new ParallelOptions { MaxDegreeOfParallelism = Threads }, thread =>
        {
            for (var i = 0; i < Things; i++)
            {
                var number = i;
                queue.Do(() =>
                {
                    if (next[thread] == number) next[thread]++;
                    done++;
                    if (number == 1000) throw new InvalidOperationException("One that fails keeps nobody from going on");
                });
            }
        });
        Assert.Equal(Threads * Things, done);
        Assert.All(next, count => Assert.Equal(Things, count));
    }

    [Fact]
    public async Task SlowActionDelaysOnlyItsOwnQueue()
    {
        var (queues, done, slow) = (new ActionQueues(), new CountdownEvent(2), new ManualResetEventSlim());
        var other = Enumerable.Range(0, 1000).Select(i => $"{i}").First(name => queues[name] != queues["slow"]);
        queues["slow"].DoInBackground(() => slow.Wait());
        queues["slow"].DoInBackground(() => done.Signal());
        queues[other].DoInBackground(() => done.Signal());
        Assert.True(SpinWait.SpinUntil(() => done.CurrentCount == 1, TestTimeout.Longest));
        var end = queues.Finish();
        Assert.False(end.IsCompleted);
        slow.Set();
        await end.WaitAsync(TestTimeout.Longest);
        Assert.True(done.IsSet);
    }
}
