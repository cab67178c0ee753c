namespace Server;

/// <summary>
/// Limits how many calls run game rules at the same time. That code is synchronous, and can block its thread until the database answers. Matches,
/// other servers and the answers themselves need threads, too.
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
    /// Runs a function as soon as there is a place. Waiting for one blocks no thread. If the function returns a task, its place is free while the
    /// task runs.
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
