using System.Diagnostics;

namespace Desktop.Tests;

public class FramePacerTests
{
    private const double Interval = 0.01;

    private readonly Clock clock = new();
    private readonly FramePacer framePacer;

    public FramePacerTests()
    {
        framePacer = new(clock);
        framePacer.Next(Interval);
    }

    [Fact]
    public void IgnoredFrameTimeCountsAsOneInterval()
    {
        clock.milliseconds += 60;
        Assert.Equal((0.06f, 0.06), framePacer.Next(Interval));
        framePacer.IgnoreFrameTime();
        clock.milliseconds += 60;
        Assert.Equal(((float)Interval, 0.06), framePacer.Next(Interval));
    }

    [Fact]
    public void LongFrameIsCappedInGameTimeButNotInRealTime()
    {
        clock.milliseconds += 400;
        Assert.Equal((0.25f, 0.4), framePacer.Next(Interval));
    }

    /// <summary>Otherwise, countdowns would end at once, and players would lose battles that they could still return to.</summary>
    [Fact]
    public void CorrectingTheSystemClockDoesntSkipGameTime()
    {
        clock.milliseconds += 10;
        clock.date = clock.date.AddHours(5);
        Assert.Equal(((float)Interval, 0.01), framePacer.Next(Interval));
    }

    [Fact]
    public void SleepDetectorReportsSleepOnceAndIgnoresLongFrames()
    {
        var sleepy = new Clock();
        var detector = new SleepDetector(clock, sleepy);
        Assert.False(detector.HasSlept());
        (clock.milliseconds, sleepy.milliseconds) = (clock.milliseconds + 9000, sleepy.milliseconds + 9000);
        Assert.False(detector.HasSlept());
        clock.milliseconds += 5000;
        Assert.True(detector.HasSlept());
        Assert.False(detector.HasSlept());
    }

    [Fact]
    public void RealSecondsAreMeasuredBySystemClockByDefault()
    {
        var (start, framePacer) = (Stopwatch.GetTimestamp(), new FramePacer());
        framePacer.Next(0);
        Thread.Sleep(50);
        Assert.InRange(framePacer.Next(0).realSeconds, 0.04, Stopwatch.GetElapsedTime(start).TotalSeconds);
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
