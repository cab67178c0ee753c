using Game.Tests.Online;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Seasons;
using VL2.Seasons.Rankings;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.Seasons;

public sealed class SeasonPageTests : NewcomerTest
{
    /// <summary>Lost matches don't take away rewards. The text names the victories that count, since not all of them raise the rating.</summary>
    [Theory]
    [InlineData(40, "Victories to a reward: 4")] // 60 points of the pass
    [InlineData(108, "Victories in “Surprise me” to a reward: 2")]
    public void OnePressClaimsAllRewardsOfBothRoads(int rating, string next)
    {
        Open(person => (person.heroes[0].eloRating, person.season.bestRating, person.season.passPoints) = (rating, 108, 240));
        Assert.Contains($"Rating: {rating}", driver.Dump());
        driver.Click("Take all");
        while (WindowSystem.Find<OpenChestScreen>() != null) PressOn();
        driver.Settle();
        Assert.Equal([0, 1, 2, 3], player.season.roadTaken!);
        Assert.Equal([0, 1], player.season.freeTaken!);
        Assert.DoesNotContain("Take all", driver.Dump());
        Assert.Contains(next, driver.Dump());
    }

    [Fact]
    public void SeasonPassPurchaseNeedsConfirmationAndUnlocksRewards()
    {
        Open(person => (person.season.passPoints, person.season.freeTaken, person.balance[Currency.Gems]) = (240, [0, 1], 130));
        driver.Click("Get the pass");
        driver.Settle();
        driver.Click(WindowSystem.Find<SeasonPassScreen>()!.FindInChildren<CostButtonComponent>()!);
        Assert.False(player.season.hasPass);
        driver.Find("10"); // the gems that would be left
        driver.Click("Buy it");
        driver.Run(2);
        Assert.True(player.season.hasPass);
        while (WindowSystem.Find<OpenChestScreen>() != null) PressOn();
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<SeasonPassScreen>());
        Assert.Contains("Rewards that wait for you:\u00a03", driver.Dump()); // including the free points of the day
    }

    [Fact]
    public void LeagueButtonOpensSeasonLeaderboard()
    {
        Open(_ => { });
        driver.Click("Wooden Spoon");
        driver.Settle();
        Assert.IsType<LeaderboardScreen>(WindowSystem.Current);
        driver.Key(Stage.Input.Key.Escape);
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void AChestOfAHigherLeagueTellsWhatItHoldsThere()
    {
        Open(_ => { });
        var chest = WindowSystem.Current!.FindInChildren<RewardItemComponent>(reward => reward.league > 0 && reward.cargo!.chest != null)!;
        driver.Click(chest);
        driver.Settle();
        Assert.Contains(Localization.Get("Chest|League", LeagueInfo.Get(chest.league)!.title), driver.Dump());
    }

    [Fact]
    public void SeasonPageIsHiddenUntilUnlocked()
    {
        OpenPart(FeatureId.Shop); // the last page that opens before the season
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var home = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        Assert.DoesNotContain("\"Season\"", driver.Dump());
        driver.Key(Stage.Input.Key.Digit4); // 3 is the market, and the season would come before it
        Assert.Equal(HomeScreen.Lore, home.menu.selectedIndex);
    }

    private void Open(Action<Person> change)
    {
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.Duels] = new() { games = 1 }; // before that there is only the road of the pass
            change(person);
        });
        OpenFromStart(FeatureId.Season, FeatureId.HeroLeagues);
        TrophyRoadManager.RequestData();
        SeasonPassManager.RequestData();
        driver.Run(1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!.menu.Select(HomeScreen.Season);
        driver.Settle();
    }

    private void PressOn()
    {
        driver.Key(Stage.Input.Key.Enter);
        driver.Run(1);
    }
}
