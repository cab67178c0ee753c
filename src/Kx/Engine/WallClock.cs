namespace KX.Engine;

/// <summary>The current date and time. It can be stopped, so that pictures of the game don't depend on the date.</summary>
public static class WallClock
{
    private static DateTimeOffset? standstill;

    public static DateTimeOffset UtcNow => standstill ?? DateTimeOffset.UtcNow;

    /// <summary>Stops the clock at the given moment.</summary>
    public static void StopAt(DateTimeOffset moment) => standstill = moment;

    /// <summary>Lets the clock run again.</summary>
    public static void Resume() => standstill = null;
}
