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
        Assert.InRange(pacer.Next(Interval), 0.05f, 0.1f);
        pacer.ForgiveFrame();
        Thread.Sleep(60);
        Assert.Equal((float)Interval, pacer.Next(Interval));
    }
}
