namespace KX.Engine;

/// <summary>The current date and time, for everything that players see. It can be stopped, so that pictures for tests always look the same.</summary>
public static class WallClock
{
    private static DateTimeOffset? standstill;

    public static DateTimeOffset UtcNow => standstill ?? DateTimeOffset.UtcNow;

    /// <summary>Stops the clock at this moment.</summary>
    public static void StopAt(DateTimeOffset moment) => standstill = moment;

    /// <summary>Lets the clock run again.</summary>
    public static void GoOn() => standstill = null;
}
