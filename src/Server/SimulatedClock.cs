namespace Server;

/// <summary>A clock whose date comes from a function, for tests and simulations.</summary>
/// <param name="time">Returns the time in milliseconds since 1970.</param>
/// <param name="pace">Measures elapsed time. Null for the system's clock.</param>
public sealed class SimulatedClock(Func<long> time, TimeProvider? pace = null) : TimeProvider
{
    private readonly TimeProvider pace = pace ?? System;

    public override long TimestampFrequency => pace.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeMilliseconds(time());

    public override long GetTimestamp() => pace.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        => pace.CreateTimer(callback, state, dueTime, period);
}
