namespace Desktop.Tests;

public class FramePacerTests
{
    private const double Interval = 0.01;

    private readonly Clock clock = new();
    private readonly FramePacer pacer;

    public FramePacerTests()
    {
        pacer = new(clock);
        pacer.Next(Interval);
    }

    [Fact]
    public void AFrameThatOpensAWindowCountsAsAnOrdinaryOne()
    {
        clock.milliseconds += 60;
        Assert.Equal((0.06f, 0.06), pacer.Next(Interval));
        pacer.ForgiveFrame();
        clock.milliseconds += 60;
        Assert.Equal(((float)Interval, 0.06), pacer.Next(Interval));
    }

    [Fact]
    public void AfterAStandstillTheGameGoesOnWhereItWasButTheClockDoesNot()
    {
        clock.milliseconds += 400;
        Assert.Equal((0.25f, 0.4), pacer.Next(Interval));
    }

    /// <summary>On some systems the clock that counts frames stands still while a laptop sleeps.</summary>
    [Theory]
    [InlineData(3600, 3600.01)]
    [InlineData(-3600, 0.01)]
    [InlineData(1, 0.01)]
    public void OnlyTheRealTimeGoesOnWhileTheMachineSleeps(int secondsOfDate, double realSeconds)
    {
        clock.milliseconds += 10;
        clock.date = clock.date.AddSeconds(secondsOfDate);
        var next = pacer.Next(Interval);
        Assert.Equal((float)Interval, next.seconds);
        Assert.Equal(realSeconds, next.realSeconds, 0.001);
        clock.milliseconds += 10;
        Assert.Equal(((float)Interval, 0.01), pacer.Next(Interval));
    }

    private sealed class Clock : TimeProvider
    {
        public long milliseconds;
        public DateTimeOffset date = DateTimeOffset.UnixEpoch;

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => milliseconds;

        public override DateTimeOffset GetUtcNow() => date.AddMilliseconds(milliseconds);
    }
}
