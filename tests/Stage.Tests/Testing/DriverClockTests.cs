/*
 * Checks that a timer callback can still postpone another timer that is due at the same moment,
 * with a DriverClock that is shared through the static Driver.clock and removed after the test.
 */
using Stage.Testing;

namespace Stage.Tests.Testing;

public sealed class DriverClockTests : IDisposable
{
    private static readonly TimeSpan second = TimeSpan.FromSeconds(1);

    private readonly DriverClock clock = Driver.clock = new();

    public void Dispose() => Driver.clock = null;

    [Fact]
    public void TimerPostponedInSameFrameWaits()
    {
        var count = 0;
        ITimer? other = null;
        // Both timers are due after 1 s. This one moves the other to 4 s, so nothing is counted at
        // 2 s, and at 4.5 s there is one tick, with the next due at 5 s.
        using var first = clock.CreateTimer(_ => other!.Change(3 * second, second), null, second, Timeout.InfiniteTimeSpan);
        other = clock.CreateTimer(_ => count++, null, second, second);
        var driver = new Driver();
        driver.Run(2);
        Assert.Equal(0, count);
        driver.Run(2.5f);
        Assert.Equal(1, count);
    }
}
