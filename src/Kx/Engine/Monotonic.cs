namespace KX.Engine;

public static class Monotonic
{
    /// <summary>What a clock shows that nobody sets, in milliseconds.</summary>
    public static long GetMilliseconds(this TimeProvider clock) => (long)clock.GetElapsedTime(0).TotalMilliseconds;
}
