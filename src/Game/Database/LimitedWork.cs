namespace VL2.Database;

/// <summary>
/// Reads and paints what strangers may have thought out, on another thread and one thing after the other. Nobody can stop such work once it has
/// begun: what takes too long is given up, and keeps its thread until it ends by itself. While several do so nothing else begins, or they would
/// take all the memory.
/// </summary>
/// <param name="longest">How long anybody waits for a piece of work.</param>
public sealed class LimitedWork(TimeSpan longest)
{
    private const int MostLost = 3;

    /// <summary>The work on maps of players, before anything else looks at them.</summary>
    public static readonly LimitedWork onMaps = new(TimeSpan.FromSeconds(10));

    private readonly SemaphoreSlim turn = new(1);
    private int lost;

    /// <exception cref="InvalidDataException">The work has taken too long.</exception>
    public async Task<T> Do<T>(Func<T> work)
    {
        await turn.WaitAsync();
        try
        {
            if (Volatile.Read(ref lost) >= MostLost) throw new InvalidDataException("The game still has its hands full with others. Start it anew");
            var order = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            if (await Task.WhenAny(order, Task.Delay(longest)) == order) return await order;
            Interlocked.Increment(ref lost);
            _ = order.ContinueWith(_ => Interlocked.Decrement(ref lost), TaskScheduler.Default);
            throw new InvalidDataException("It takes too long");
        }
        finally
        {
            turn.Release();
        }
    }
}
