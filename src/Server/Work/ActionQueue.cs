namespace Server;

/// <summary>
/// Runs actions one after the other. <see cref="Do"/> runs an action on the caller's thread, or leaves it to the thread that is already working on
/// the queue.
/// </summary>
internal sealed class ActionQueue
{
    private static readonly ErrorLog errorLog = new(TimeProvider.System);

    private readonly Queue<Action> waiting = [];
    private bool isBusy;

    public void Do(Action action)
    {
        if (Enqueue(action)) Work();
    }

    /// <summary>Runs the action on another thread, and returns at once.</summary>
    public void DoInBackground(Action action)
    {
        if (Enqueue(action)) Task.Run(Work);
    }

    /// <returns>Completes when all earlier actions are done.</returns>
    public Task Finish()
    {
        var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        DoInBackground(end.SetResult);
        return end.Task;
    }

    /// <returns>Whether no other thread works on the queue, so that the caller has to run the waiting actions.</returns>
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
            errorLog.Write("An action in a queue failed", error);
        }
    }
}

/// <summary>
/// Runs actions with the same name one after the other. All names share a few queues, so that slow actions block only a few threads.
/// </summary>
internal sealed class ActionQueues
{
    private readonly ActionQueue[] all = [.. Enumerable.Range(0, 16).Select(_ => new ActionQueue())];

    public ActionQueue this[string? name] => all[(uint)HashCode.Combine(name) % all.Length];

    /// <inheritdoc cref="ActionQueue.Finish"/>
    public Task Finish() => Task.WhenAll(all.Select(queue => queue.Finish()));
}
