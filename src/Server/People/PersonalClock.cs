namespace Server.People;

/// <summary>
/// The time by which days, seasons and waits of a person are counted. It never goes back, so that no gift of a day comes twice: when
/// somebody sets the system's clock back, it goes on from the latest moment seen, at half the pace, until the system's clock has caught up.
/// Whoever is far ahead lives on at the full pace: nobody waits for a year.
/// </summary>
public sealed class PersonalClock
{
    /// <summary>By how many milliseconds somebody can be ahead and still waits for the system's clock.</summary>
    private const long LongestWait = 30L * 24 * 3600 * 1000;

    /// <summary>The person's time, in milliseconds since 1970.</summary>
    public long now;

    /// <summary>How far it is ahead of the system's clock.</summary>
    public long ahead;

    /// <summary>When the person's game has last called, but for signing in.</summary>
    public long heard;

    /// <summary>When a call of their game has last changed them, by their own time. If the store loses later ones, they go on from there.</summary>
    public long changed;

    /// <summary>What the system's clock has shown last. By it go dates that all share, and how long something has really taken.</summary>
    internal long system => now - ahead;

    public void Follow(long system)
    {
        var passed = Math.Max(0, system - this.system);
        now = system >= now ? system : now + (ahead <= LongestWait ? passed / 2 : passed);
        ahead = now - system;
    }
}
