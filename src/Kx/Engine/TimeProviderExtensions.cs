namespace KX.Engine;

/// <summary>Keeps the date and elapsed time apart. Code that mixes them up waits for years, or not at all.</summary>
public static class TimeProviderExtensions
{
    /// <summary>The date in milliseconds since 1970. It jumps when the system clock is set.</summary>
    public static long GetUnixTime(this TimeProvider clock) => clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Milliseconds since a fixed moment. Setting the system clock doesn't change it.</summary>
    public static long GetMonotonicTime(this TimeProvider clock) => (long)clock.GetElapsedTime(0).TotalMilliseconds;
}
