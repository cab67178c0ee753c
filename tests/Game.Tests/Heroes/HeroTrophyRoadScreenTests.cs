using Game.Tests.Online;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>The road of a hero who has reached three steps of the first rank.</summary>
public sealed class HeroTrophyRoadScreenTests : NewcomerTest
{
    private const int Hero = 1, Reached = 3;

    public HeroTrophyRoadScreenTests()
    {
        server.Change(player.serverUserId, person =>
        {
            person.heroes.Find(hero => hero.clientId == Hero)!.roadPoints = 150;
            person.balance[Currency.Gems] = 100;
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        WindowSystem.Show<HeroTrophyRoadScreen>(screen => screen.OnParametersPass(pictures, Hero));
        driver.Settle();
    }

    private static HeroTrophyRoadRank rank => player.GetHeroItem(Hero)!.trophyRoad.ranks[0];

    [Fact]
    public void AllRewardsAreTakenWithOnePressOrKeptIfRefused()
    {
        var gold = player.resources.gold;
        server.interrupt = path => path == "v/hero/trophyRoad/rewardAll" ? """{"error":{"code":"NOT_AVAILABLE"}}""" : null;
        Press(0);
        driver.Click("OK");
        driver.Settle();
        Assert.Equal(Reached, rank.notTakenCount);
        server.interrupt = _ => null;
        Press(0);
        Assert.Equal((0, gold + 30 + 50), (rank.notTakenCount, player.resources.gold));
        Assert.IsType<OpenChestScreen>(WindowSystem.Current); // the rewards include cards
    }

    [Fact]
    public void BoughtPassUnlocksReachedRewardsAtOnce()
    {
        Press(1); // this reward needs the pass
        Assert.Equal(Reached, rank.notTakenCount);
        driver.Click(Find<CostButtonComponent>()[0]);
        driver.Settle();
        Assert.Equal((2 * Reached, 70), (rank.notTakenCount, player.resources.gems));
        Assert.False(Find<CostButtonComponent>()[0].isActiveInTree);
        Press(1);
        Assert.Equal(0, rank.notTakenCount);
    }

    [Fact]
    public void LastPassRewardIsNewEmotion()
    {
        server.Change(player.serverUserId, person =>
        {
            var hero = person.heroes.Find(hero => hero.clientId == Hero)!;
            hero.roadPoints = 200;
            hero.passes.Add(1);
        });
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        var before = player.availableEmotions;
        Press(rank.steps.Length * 2 - 1);
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        for (var step = 0; step < 10 && !driver.Dump().Contains("A new emotion!"); step++)
        {
            driver.ClickAt(new(200, 200));
            driver.Run(1);
        }
        Assert.Contains("A new emotion!", driver.Dump());
        Assert.Single(player.availableEmotions.Except(before));
    }

    [Theory]
    [InlineData(40, true)]
    [InlineData(100_000, false)]
    public void RoadAsksForBattlesUntilCompleted(int points, bool asksForMore)
    {
        server.Change(player.serverUserId, person => person.heroes.Find(hero => hero.clientId == Hero)!.roadPoints = points);
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        Press(0); // takes all
        Assert.Equal(asksForMore, Find<TextComponent>().Any(line => line.isActiveInTree && line.text.Contains("bring more")));
    }

    [Fact]
    public void RankBadgeLeadsToItsPartOfTheRoad()
    {
        driver.Click(Find<ButtonComponent>().Single(badge => badge.description == "rank 3"));
        driver.Settle();
        Assert.Contains("Pass for rank 3", driver.Dump());
    }

    /// <param name="reward">Which reward of the first step: 0 for the one on the road, 1 for the one below it.</param>
    private void Press(int reward)
    {
        driver.Click(Find<RewardItemComponent>()[reward]);
        driver.Settle();
    }

    private static T[] Find<T>() where T : WindowObject => [.. WindowSystem.Find<HeroTrophyRoadScreen>()!.FindAllInChildren<T>()];
}
