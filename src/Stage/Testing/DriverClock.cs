using System.Diagnostics;
using KX.Engine;

namespace Stage.Testing;

/// <summary>
/// A clock for the time that a <see cref="Driver"/> simulates, however long the machine really takes. It always starts at noon on a Monday on which a
/// season starts. Its timers fire between two frames.
/// </summary>
public sealed class DriverClock : TimeProvider
{
    private static readonly DateTimeOffset noon = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Local);

    /// <summary>The time after which a frame stops waiting for busy threads, if it has checked them at least <see cref="MinLooks"/> times.</summary>
    private static readonly TimeSpan longestRest = TimeSpan.FromSeconds(2);

    /// <summary>
    /// The minimum number of checks for busy threads before a frame stops waiting. If the whole machine stalls, <see cref="longestRest"/> can pass
    /// before the other threads have run at all.
    /// </summary>
    private const int MinLooks = 500;

    /// <summary>
    /// The number of threads that were still busy when the last frame stopped waiting, such as those of the test runner. The next frame doesn't wait
    /// for the number of busy threads to fall below this.
    /// </summary>
    private static int restless;

    private readonly double start = Frame.RealTime;
    private readonly List<DriverTimer> alarms = [];

    public override long GetTimestamp() => (long)(Frame.RealTime * TimestampFrequency);

    public override DateTimeOffset GetUtcNow() => noon.ToUniversalTime().AddSeconds(Frame.RealTime - start);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var driverTimer = new DriverTimer(alarms, () => callback(state));
        driverTimer.Change(dueTime, period);
        return driverTimer;
    }

    /// <summary>Fires all due timers and waits for the work of other threads, so that a frame finds the same state on every machine.</summary>
    internal void Pass()
    {
        DriverTimer[] due;
        lock (alarms) due = [.. alarms.Where(driverTimer => driverTimer.time <= Frame.RealTime).OrderBy(driverTimer => driverTimer.time)];
        if (due.Length > 0) ThreadPool.UnsafeQueueUserWorkItem(_ => Array.ForEach(due, driverTimer => driverTimer.Ring()), null);
        var begin = Stopwatch.GetTimestamp();
        var pause = new SpinWait();
        for (var looks = 0; AreOthersBusy() && (looks < MinLooks || Stopwatch.GetElapsedTime(begin) < longestRest); looks++) pause.SpinOnce();
        restless = CountOthersBusy();
    }

    private static bool AreOthersBusy() => ThreadPool.PendingWorkItemCount > 0 || CountOthersBusy() > restless;

    private static int CountOthersBusy()
    {
        ThreadPool.GetMaxThreads(out var all, out _);
        ThreadPool.GetAvailableThreads(out var free, out _);
        return all - free - (Thread.CurrentThread.IsThreadPoolThread ? 1 : 0);
    }

    /// <param name="all">The list of active timers.</param>
    private sealed class DriverTimer(List<DriverTimer> all, Action ring) : ITimer
    {
        private TimeSpan period;

        /// <summary>When the timer fires, in <see cref="Frame.RealTime"/>.</summary>
        public double time { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (all)
            {
                all.Remove(this);
                (time, this.period) = (Frame.RealTime + dueTime.TotalSeconds, period);
                if (dueTime != Timeout.InfiniteTimeSpan) all.Add(this);
            }
            return true;
        }

        public void Ring()
        {
            lock (all)
            {
                if (time > Frame.RealTime || !all.Remove(this)) return; // meanwhile it was postponed or stopped, or has already fired
                if (period > TimeSpan.Zero) Change(period, period);
            }
            ring();
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
