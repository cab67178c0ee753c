using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class DaysTests
{
    private readonly Life life = new();

    [Fact]
    public void WhoeverWasAwayForTwoSeasonsHasLostNothing()
    {
        life.Win(20);
        var (rating, gold, gems) = (life.profile.eloRating, life[Currency.Gold], life[Currency.Gems]);
        life.PassDays(60);
        var profile = life.profile;

        // rating 240 returns to 50, for a piece of gold per 4 points
        Assert.Equal((240, 50), (rating, profile.eloRating));
        Assert.Equal(3, profile.seasonCompletion!.season);
        Assert.Equal(47, profile.seasonCompletion.heroSeasonRatingRecalculations![0].compensation![0].currency.count);
        var rest = Assert.Single(profile.drops!);
        Assert.Equal(gold + 47 + Life.Count(rest, Currency.Gold), life[Currency.Gold]);
        Assert.Equal(gems + Life.Count(rest, Currency.Gems), life[Currency.Gems]);
        Assert.Equal((5, 0), (profile.challenges!.items![0].seasonId, profile.challenges.items[0].points));
        Assert.Null(life.profile.seasonCompletion);
        Assert.Equal(2, life.profile.activeDays);
    }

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
