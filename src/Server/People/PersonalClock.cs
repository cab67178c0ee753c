namespace Server.People;

/// <summary>
/// The time by which days, seasons and waits of a person are counted. It never goes back, so that no gift of a day comes twice: when
/// somebody sets the system's clock back, it goes on from the latest moment seen, at half the pace, until the system's clock has caught up.
/// </summary>
public sealed class PersonalClock
{
    /// <summary>The person's time, in milliseconds since 1970.</summary>
    public long now;

    /// <summary>How far it is ahead of the system's clock.</summary>
    public long ahead;

    /// <summary>When the person's game has last called, but for signing in.</summary>
    public long heard;

    /// <summary>What the system's clock has shown last. By it is measured how long something has really taken.</summary>
    internal long system => now - ahead;

    public void Follow(long system)
    {
        var passed = Math.Max(0, system - this.system);
        now = system >= now ? system : now + passed / 2;
        ahead = now - system;
    }
}
