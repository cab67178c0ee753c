namespace Server;

/// <summary>
/// Limits how many calls and messages run game rules at the same time. They can block their threads until the database answers, and other work needs
/// threads, too.
/// </summary>
internal sealed class ThreadLimit
{
    public const int MaxThreads = 100;

    private readonly SemaphoreSlim places = new(MaxThreads);

    /// <summary>Runs an action as soon as fewer than <see cref="MaxThreads"/> others are running. Waiting for that blocks no thread.</summary>
    public Task Run(Action decide) => Run(() =>
    {
        decide();
        return true;
    });

    /// <summary>
    /// Runs a function as soon as fewer than <see cref="MaxThreads"/> others are running. Waiting for that blocks no thread. A task that the function
    /// returns doesn't count as running.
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
