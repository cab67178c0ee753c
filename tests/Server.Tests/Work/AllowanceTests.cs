namespace Server.Tests;

public sealed class AllowanceTests
{
    [Fact]
    public void NobodyIsSilencedWhenTheClockIsSetBack()
    {
        var now = 3_600_000L;
        var allowance = new Allowance(() => now, perSecond: 1, atOnce: 2);
        Assert.True(allowance.Take());
        now = 0;
        Assert.True(allowance.Take());
        Assert.False(allowance.Take());
        now += 1000;
        Assert.True(allowance.Take());
    }
}
