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

    private sealed class Clock : TimeProvider
    {
        public long milliseconds;

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => milliseconds;
    }
}
