namespace Server;

/// <summary>
/// Runs work that keeps a processor busy for long, only a few things at a time. The rest waits in a queue, so that enough threads are left to answer
/// calls.
/// </summary>
internal sealed class WorkQueue(int maxParallel)
{
    private readonly TaskFactory tasks
        = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, int.Max(1, maxParallel)).ConcurrentScheduler);

    public Task Do(Action work) => tasks.StartNew(work);

    public Task<T> Do<T>(Func<T> work) => tasks.StartNew(work);

    /// <summary>Runs an asynchronous function. While it waits for something, other work can take its place.</summary>
    public Task<T> Do<T>(Func<Task<T>> work) => tasks.StartNew(work).Unwrap();
}
