namespace Server.People;

/// <summary>
/// The time by which a player's days, seasons and waits are counted. It never goes back, so that no daily gift comes twice. If the system's clock is
/// set back, this clock runs at half the speed until the system's clock has caught up. If this clock is more than 30 days ahead, it runs at
/// full speed instead.
/// </summary>
public sealed class PlayerClock
{
    /// <summary>If this clock is ahead of the system's clock by more milliseconds than this, it runs at full speed.</summary>
    private const long LongestWait = 30L * 24 * 3600 * 1000;

    /// <summary>The player's time, in milliseconds since 1970.</summary>
    public long now;

    /// <summary>How many milliseconds this clock is ahead of the system's clock.</summary>
    public long ahead;

    /// <summary>When the player's last <see cref="CallContext"/> began, by the system's clock.</summary>
    public long heard;

    /// <summary>
    /// When a call of the client has last changed the player, by this clock. If the store loses later changes, the player is told this time.
    /// </summary>
    public long changed;

    /// <summary>The last known time of the system's clock. It is used for dates that are the same for all players, and for real durations.</summary>
    internal long system => now - ahead;

    public void Follow(long system)
    {
        var passed = Math.Max(0, system - this.system);
        now = system >= now ? system : now + (ahead <= LongestWait ? passed / 2 : passed);
        ahead = now - system;
    }
}
