namespace Server.Tests;

public sealed class RateLimitTests
{
    [Fact]
    public void SettingTheClockBackDoesNotBlockRequests()
    {
        var now = 3_600_000L;
        var rateLimit = new RateLimit(() => now, perSecond: 1, atOnce: 2);
        Assert.True(rateLimit.Take());
        now = 0;
        Assert.True(rateLimit.Take());
        Assert.False(rateLimit.Take());
        now += 1000;
        Assert.True(rateLimit.Take());
    }
}
