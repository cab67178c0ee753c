using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class DaysTests
{
    private readonly Life life = new();

    [Fact]
    public void DailyGiftsWaitForThreeDays()
    {
        Assert.Equal(3, CountGifts());
        life.PassDays(1);
        Assert.Equal(3, CountGifts());
        life.PassDays(30);
        Assert.Equal(9, CountGifts());
    }

    [Fact]
    public void AClockThatIsSetBackBringsNoGiftsTwice()
    {
        CountGifts();
        life.PassDays(-1);
        Assert.Equal(0, CountGifts());
        life.PassDays(1);
        Assert.Equal(0, CountGifts());
    }

    /// <summary>Otherwise friends would permanently live in different weeks after the system's clock was wrong once.</summary>
    /// <param name="pause">How many days the player is away each time.</param>
    /// <param name="days">How many days it takes. Days that the player hasn't seen don't delay anything.</param>
    [Theory]
    [InlineData(1, 15)]
    [InlineData(4, 12)]
    [InlineData(8, 8)]
    public void TheSystemCatchesUpWithWhoeverIsAhead(int pause, int days)
    {
        var friend = new Life(life);
        life.PassDays(8);
        CountGifts();
        life.PassDays(-8);
        for (var day = 0; day < days; day += pause)
        {
            Assert.True(life.profile.nowTs > friend.profile.nowTs);
            life.PassDays(pause);
        }
        Assert.Equal(friend.profile.nowTs, life.profile.nowTs);
    }

    /// <summary>Waiting for the system's clock would take longer than anyone plays.</summary>
    [Fact]
    public void AClockThatWasFarAheadDoesntStopDailyGifts()
    {
        life.PassDays(365);
        CountGifts();
        life.PassDays(-365);
        Assert.Equal(0, CountGifts());
        for (var day = 0; day < 5; day++)
        {
            life.PassDays(1);
            Assert.Equal(3, CountGifts());
        }
    }

    [Fact]
    public void WhoeverHadAWrongClockStillTakesWhatTheRoadShows()
    {
        life.PassDays(400);
        life.Win(10);
        life.PassDays(-400);
        var season = life.player.Call(Calls.Leagues.GetSeason).activeSeasonId;
        var claim = new TrophyRoadClaimRewardRequestTO { seasonId = season, rewardId = 1 };
        Assert.Single(life.player.Call(Calls.Leagues.Take, claim).drops!);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Leagues.Take, claim));
    }

    [Fact]
    public void OnlySomeGiftsComeTwice()
    {
        Assert.Equal(2, life.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO { x2 = true }).drops!.Length);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Quests.TakeDaily, new DailyTakeTO { x2 = true }));
    }

    private int CountGifts()
    {
        var count = 0;
        while (life.player.Call(Calls.Quests.Get, new QuestsRequestTO()).daily is { } daily && daily.index < daily.items!.Length)
        {
            life.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO());
            count++;
        }
        return count;
    }
}
