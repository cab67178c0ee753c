namespace Server;

/// <summary>
/// The time by which days, seasons and waits are counted. It never goes back, so that no gift of a day comes twice: when somebody sets
/// the system's clock back, time goes on from the latest moment seen, until the system's clock is right again.
/// </summary>
/// <param name="system">The clock behind it, in milliseconds since 1970. Tests turn their own.</param>
public sealed class Clock(Func<long>? system = null)
{
    private readonly Func<long> system = system ?? (() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
    private readonly Lock access = new();
    private long latest, ahead;

    /// <summary>In milliseconds since 1970.</summary>
    public long Now()
    {
        lock (access)
        {
            var time = system();
            if (time >= latest) ahead = 0;
            else if (time + ahead < latest) ahead = latest - time;
            return latest = time + ahead;
        }
    }
}
