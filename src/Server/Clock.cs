namespace Server;

/// <summary>
/// The date as somebody leads it, such as a test or a simulated year. Whatever concerns a person goes by their <see cref="Turn.now"/>.
/// </summary>
/// <param name="time">In milliseconds since 1970.</param>
/// <param name="pace">Measures how long something takes: the system's clock, if no other is given.</param>
public sealed class Clock(Func<long> time, TimeProvider? pace = null) : TimeProvider
{
    private readonly TimeProvider pace = pace ?? System;

    public override long TimestampFrequency => pace.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeMilliseconds(time());

    public override long GetTimestamp() => pace.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        => pace.CreateTimer(callback, state, dueTime, period);
}
