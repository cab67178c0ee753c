namespace VL2.Database;

/// <summary>
/// Reads and draws content from strangers on another thread, one piece after the other. Such work can't be cancelled. If it takes too long, the
/// caller gets an error, and the work blocks its thread until it ends by itself. While several threads are blocked like this, no new work starts.
/// Otherwise blocked work could use up all the memory.
/// </summary>
/// <param name="longest">How long a caller waits for its result.</param>
public sealed class LimitedWork(TimeSpan longest)
{
    private const int MostLost = 3;

    /// <summary>Reads players' maps, and draws them for the first time.</summary>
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
