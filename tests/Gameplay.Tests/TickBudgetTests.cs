using KX.Engine;
using VL2.Gameplay;

namespace Gameplay.Tests;

public class TickBudgetTests
{
    /// <summary>Players who return to a long match catch up at once.</summary>
    [Theory]
    [InlineData(1, true, 1000)]
    [InlineData(5, true, 200)] // it could catch up, but not in one frame
    [InlineData(50, true, 2)]
    [InlineData(50, false, 1000)]
    public void SlowBattlePlaysFewerTicksPerFrame(int millisecondsPerTick, bool isLive, int played)
    {
        Frame.Advance(0, isLive ? 0 : null);
        var clock = new Clock();
        var (budget, ticks) = (new TickBudget(clock), 0);
        for (; ticks < 1000 && budget.HasTimeAfter(ticks); ticks++) clock.milliseconds += millisecondsPerTick;
        Assert.Equal(played, ticks);
    }

    private sealed class Clock : TimeProvider
    {
        public long milliseconds;

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => milliseconds;
    }
}
