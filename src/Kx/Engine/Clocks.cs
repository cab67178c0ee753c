namespace KX.Engine;

/// <summary>A clock tells two things, and whoever mixes them up waits for years, or not at all.</summary>
public static class Clocks
{
    /// <summary>The date in milliseconds since 1970. It jumps when somebody sets it.</summary>
    public static long GetDate(this TimeProvider clock) => clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>How many milliseconds have passed since a moment that stays the same. Nobody can set that.</summary>
    public static long GetTimePassed(this TimeProvider clock) => (long)clock.GetElapsedTime(0).TotalMilliseconds;
}
