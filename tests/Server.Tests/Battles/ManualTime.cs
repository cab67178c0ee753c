namespace Server.Tests.Battles;

/// <summary>A clock that only advances when the test says so.</summary>
internal sealed class ManualTime : TimeProvider
{
    private readonly List<Timer> timers = [];
    public long now { get; private set; }

    public override long TimestampFrequency => 1000;

    public override long GetTimestamp() => now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timers.Add(timer);
        return timer;
    }

    public void Pass(int seconds)
    {
        for (var end = now + seconds * 1000; now < end;)
        {
            now += 250;
            foreach (var timer in timers.ToArray()) timer.Ring();
        }
    }

    private sealed class Timer(ManualTime time, Action ring) : ITimer
    {
        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period) => true;

        public void Dispose() => time.timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
