namespace Server;

/// <summary>
/// Lets one thing happen after the other. Whoever brings something does it at once, unless somebody else is at it: then that one does it,
/// too. So nobody waits, and no thread is needed while nothing happens.
/// </summary>
internal sealed class ActionQueue
{
    private static readonly FaultLog faults = new(TimeProvider.System);

    private readonly Queue<Action> waiting = [];
    private bool isBusy;

    public void Do(Action action)
    {
        if (Enqueue(action)) Work();
    }

    /// <summary>Does it on another thread: whoever brings it goes on at once.</summary>
    public void DoBeside(Action action)
    {
        if (Enqueue(action)) Task.Run(Work);
    }

    /// <returns>Ends when all is done that was brought before.</returns>
    public Task Finish()
    {
        var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        DoBeside(end.SetResult);
        return end.Task;
    }

    /// <returns>Whether nobody is at it yet.</returns>
    private bool Enqueue(Action action)
    {
        lock (waiting)
        {
            waiting.Enqueue(action);
            return !isBusy && (isBusy = true);
        }
    }

    private void Work()
    {
        while (TryTake(out var next)) Run(next);
    }

    private bool TryTake(out Action next)
    {
        lock (waiting) return isBusy = waiting.TryDequeue(out next!);
    }

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            faults.Write("Something that people do together has failed", error);
        }
    }
}

/// <summary>
/// Queues that are found by a name: what has the same name happens one after the other, and keeps nothing else waiting. Several names can share a
/// queue, so that only a few threads wait for something slow, however many names there are.
/// </summary>
internal sealed class ActionQueues
{
    private readonly ActionQueue[] all = [.. Enumerable.Range(0, 16).Select(_ => new ActionQueue())];

    public ActionQueue this[string? name] => all[(uint)HashCode.Combine(name) % all.Length];

    /// <inheritdoc cref="ActionQueue.Finish"/>
    public Task Finish() => Task.WhenAll(all.Select(queue => queue.Finish()));
}
