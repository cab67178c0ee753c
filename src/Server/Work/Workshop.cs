namespace Server;

/// <summary>
/// Does what keeps a processor busy for long, only so many things at a time. All others wait here, and not on the threads that answer everybody.
/// </summary>
internal sealed class Workshop(int places)
{
    private readonly TaskFactory tasks = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, int.Max(1, places)).ConcurrentScheduler);

    public Task Do(Action work) => tasks.StartNew(work);

    public Task<T> Do<T>(Func<T> work) => tasks.StartNew(work);

    /// <summary>Does something that waits in the middle of it. Meanwhile other work has its place.</summary>
    public Task<T> Do<T>(Func<Task<T>> work) => tasks.StartNew(work).Unwrap();
}
