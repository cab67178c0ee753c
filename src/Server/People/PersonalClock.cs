namespace Server.People;

/// <summary>
/// The time by which days, seasons and waits of a person are counted. It never goes back, so that no gift of a day comes twice: when
/// somebody sets the system's clock back, it goes on from the latest moment seen, until the system's clock is right again.
/// </summary>
public sealed class PersonalClock
{
    /// <summary>The person's time, in milliseconds since 1970.</summary>
    public long now;

    /// <summary>How far it is ahead of the system's clock.</summary>
    public long ahead;

    /// <summary>When the person's game has last called, but for signing in.</summary>
    public long heard;

    public void Follow(long system)
    {
        if (system >= now) ahead = 0;
        else if (system + ahead < now) ahead = now - system;
        now = system + ahead;
    }
}
