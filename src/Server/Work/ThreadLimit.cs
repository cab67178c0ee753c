namespace Server;

/// <summary>
/// Rules decide in one go, and may hold their threads until the database answers. So only some of them do that at the same time: matches, other
/// servers and the answers themselves need threads, too.
/// </summary>
internal sealed class ThreadLimit
{
    public const int MostAtOnce = 100;

    private readonly SemaphoreSlim places = new(MostAtOnce);

    /// <inheritdoc cref="Run{T}"/>
    public Task Run(Action decide) => Run(() =>
    {
        decide();
        return true;
    });

    /// <summary>
    /// Decides something as soon as there is a place. Whoever has to wait for one holds no thread, and whoever waits for others later holds no place.
    /// </summary>
    public async Task<T> Run<T>(Func<T> decide)
    {
        await places.WaitAsync();
        try
        {
            return decide();
        }
        finally
        {
            places.Release();
        }
    }
}
