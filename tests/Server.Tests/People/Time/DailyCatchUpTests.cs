using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class DailyCatchUpTests
{
    private readonly PlayerSimulation simulation = new();

    [Fact]
    public void DailyGiftsWaitForThreeDays()
    {
        Assert.Equal(3, CountGifts());
        simulation.PassDays(1);
        Assert.Equal(3, CountGifts());
        simulation.PassDays(30);
        Assert.Equal(9, CountGifts());
    }

    [Fact]
    public void AClockThatIsSetBackBringsNoGiftsTwice()
    {
        CountGifts();
        simulation.PassDays(-1);
        Assert.Equal(0, CountGifts());
        simulation.PassDays(1);
        Assert.Equal(0, CountGifts());
    }

    /// <summary>Otherwise friends would permanently live in different weeks after the system's clock was wrong once.</summary>
    /// <param name="pause">How many days the player is away each time.</param>
    /// <param name="days">How many days it takes. Days that the player hasn't seen don't delay anything.</param>
    [Theory]
    [InlineData(1, 15)]
    [InlineData(4, 12)]
    [InlineData(8, 8)]
    public void PersonClockThatIsAheadReturnsToSystemTime(int pause, int days)
    {
        var friend = new PlayerSimulation(simulation);
        simulation.PassDays(8);
        CountGifts();
        simulation.PassDays(-8);
        for (var day = 0; day < days; day += pause)
        {
            Assert.True(simulation.profile.nowTs > friend.profile.nowTs);
            simulation.PassDays(pause);
        }
        Assert.Equal(friend.profile.nowTs, simulation.profile.nowTs);
    }

    /// <summary>Waiting for the system's clock would take longer than anyone plays.</summary>
    [Fact]
    public void AClockThatWasFarAheadDoesntStopDailyGifts()
    {
        simulation.PassDays(365);
        CountGifts();
        simulation.PassDays(-365);
        Assert.Equal(0, CountGifts());
        for (var day = 0; day < 5; day++)
        {
            simulation.PassDays(1);
            Assert.Equal(3, CountGifts());
        }
    }

    [Fact]
    public void RoadRewardsCanBeClaimedAfterTheClockWasAhead()
    {
        simulation.PassDays(400);
        simulation.Win(10);
        simulation.PassDays(-400);
        var season = simulation.player.Call(Calls.Leagues.GetSeason).activeSeasonId;
        var claim = new TrophyRoadClaimRewardRequestTO { seasonId = season, rewardId = 1 };
        Assert.Single(simulation.player.Call(Calls.Leagues.Take, claim).drops!);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Leagues.Take, claim));
    }

    [Fact]
    public void OnlyOneDailyGiftCanBeDoubled()
    {
        Assert.Equal(2, simulation.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO { x2 = true }).drops!.Length);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Quests.TakeDaily, new DailyTakeTO { x2 = true }));
    }

    private int CountGifts()
    {
        var count = 0;
        while (simulation.player.Call(Calls.Quests.Get, new QuestsRequestTO()).daily is { } daily && daily.index < daily.items!.Length)
        {
            simulation.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO());
            count++;
        }
        return count;
    }
}
