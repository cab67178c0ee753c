namespace Desktop.Tests;

public class FramePacerTests
{
    private const double Interval = 0.01;

    [Fact]
    public void AFrameThatOpensAWindowCountsAsAnOrdinaryOne()
    {
        var pacer = new FramePacer();
        pacer.Next(Interval);
        Thread.Sleep(60);
        Assert.InRange(pacer.Next(Interval).seconds, 0.05f, 0.2f);
        pacer.ForgiveFrame();
        Thread.Sleep(60);
        var (seconds, realSeconds) = pacer.Next(Interval);
        Assert.Equal((float)Interval, seconds);
        Assert.True(realSeconds > 0.05);
    }

    [Fact]
    public void AfterAStandstillTheGameGoesOnWhereItWasButTheClockDoesNot()
    {
        var pacer = new FramePacer();
        pacer.Next(Interval);
        Thread.Sleep(400);
        var (seconds, realSeconds) = pacer.Next(Interval);
        Assert.Equal(0.25f, seconds);
        Assert.True(realSeconds > 0.39);
    }
}
