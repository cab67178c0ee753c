using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class TimeSyncTests
{
    private readonly List<long> asked = [];
    private readonly TimeSyncClient client;
    private long now = 1000;

    public TimeSyncTests() => client = new(() => now, (time, _) => asked.Add(time));

    [Fact]
    public void FirstPingResultSetsServerTime()
    {
        Assert.Equal(1000, client.GetServerTime());
        client.OnPingResult(1000, 500, 1101);
        now = 1200;
        Assert.Equal(649, client.GetServerTime());
    }

    /// <summary>The two directions can take different times. The longer the answer takes, the larger the possible difference.</summary>
    [Fact]
    public void ServerTimeIsAveragedFromTheTenFastestPingResults()
    {
        client.OnPingResult(0, 5050, 100);
        Assert.Equal(5000, client.core.clientToServerDelta);
        client.OnPingResult(0, 5200, 300);
        Assert.Equal(5000, client.core.clientToServerDelta);
        for (var i = 0; i < 10; i++) client.OnPingResult(0, 5060, 100);
        Assert.Equal(5010, client.core.clientToServerDelta);
        for (var i = 0; i < 5; i++) client.OnPingResult(0, 5002, 10);
        Assert.Equal((5010 + 4997) / 2, client.core.clientToServerDelta);
    }

    [Fact]
    public void SmallCorrectionsNeverSetTheServerTimeBack()
    {
        client.OnPingResult(900, 5050, 1000);
        var before = client.GetServerTime();
        for (var i = 0; i < 10; i++) client.OnPingResult(900, 5030, 1000);
        Assert.Equal(before, client.GetServerTime());
        now += 30;
        Assert.Equal(before + 10, client.GetServerTime());
    }

    /// <summary>While a computer sleeps, its clock stops, so all earlier measurements are wrong.</summary>
    [Fact]
    public void PingResultAfterSleepReplacesEarlierMeasurements()
    {
        client.OnPingResult(1000, 5050, 1100);
        client.OnPingResult(2000, 36_100, 2200);
        Assert.Equal(34_000, client.core.clientToServerDelta);
    }

    /// <summary>
    /// A player can return to a server that doesn't respond at first. Its first answer says little about the time, but the next one is enough.
    /// </summary>
    [Fact]
    public void DelayedPingResultIsReplacedByTheNext()
    {
        client.OnPingResult(0, 58_000, 8000);
        Assert.Equal(54_000, client.core.clientToServerDelta);
        client.OnPingResult(9000, 59_010, 9020);
        Assert.Equal(50_000, client.core.clientToServerDelta);
    }

    /// <summary>Another server, or the same one after a restart of its computer, begins to count again.</summary>
    [Fact]
    public void ResyncFollowsARestartedServerClockAtOnce()
    {
        client.OnPingResult(1000, 2_000_000_000, 1000);
        Assert.Equal(2_000_000_000, client.GetServerTime());
        client.Resync();
        client.OnPingResult(1000, 70_000, 1000);
        Assert.Equal(70_000, client.GetServerTime());
    }

    [Fact]
    public void PingsAreSentEverySecondDuringAMatchAndLessOftenOtherwise()
    {
        for (; now < 4000; now += 100) client.Update(7);
        Assert.Equal([1000, 2100, 3200], asked);
        for (; now < 6000; now += 100) client.Update(null);
        client.Resync();
        for (; now < 8000; now += 100) client.Update(null);
        Assert.Equal([1000, 2100, 3200, 6000], asked);
        client.Update(8); // the others are waiting to hear that this player is back
        Assert.Equal(8000, asked[^1]);
    }
}
