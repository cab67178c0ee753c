namespace VL2.Database;

/// <summary>
/// Runs jobs that process untrusted content on another thread, one after the other. A job that takes too long can't be cancelled, so it continues
/// after its caller gets an error. While too many such jobs are running, new ones are refused, because they could use up all the memory.
/// </summary>
/// <param name="longest">How long a job can take before its caller gets an error.</param>
public sealed class UntrustedWorkQueue(TimeSpan longest)
{
    private const int MaxLost = 3;

    /// <summary>Runs the reading and the first painting of players' maps.</summary>
    public static readonly UntrustedWorkQueue onMaps = new(TimeSpan.FromSeconds(10));

    private readonly SemaphoreSlim turn = new(1);
    private int lost;

    /// <exception cref="InvalidDataException">The work has taken too long, or too many earlier jobs are still running.</exception>
    public async Task<T> Do<T>(Func<T> work)
    {
        await turn.WaitAsync();
        try
        {
            if (Volatile.Read(ref lost) >= MaxLost) throw new InvalidDataException("The game is still busy with other maps. Restart it");
            var order = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            if (await Task.WhenAny(order, Task.Delay(longest)) == order) return await order;
            Interlocked.Increment(ref lost);
            _ = order.ContinueWith(_ => Interlocked.Decrement(ref lost), TaskScheduler.Default);
            throw new InvalidDataException("Processing it takes too long");
        }
        finally
        {
            turn.Release();
        }
    }
}
