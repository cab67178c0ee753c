namespace KX.Engine;

/// <summary>The date and the time of day, for all that players see of them. It can stand still, or pictures would differ.</summary>
public static class WallClock
{
    private static DateTimeOffset? standstill;

    public static DateTimeOffset UtcNow => standstill ?? DateTimeOffset.UtcNow;

    /// <summary>From now on it is always this moment.</summary>
    public static void StopAt(DateTimeOffset moment) => standstill = moment;

    /// <summary>Time passes again.</summary>
    public static void GoOn() => standstill = null;
}
