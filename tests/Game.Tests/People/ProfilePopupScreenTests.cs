using Game.Tests.Online;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Menu;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using Key = Stage.Input.Key;
using SeasonStatistic = Server.People.SeasonStatistic;

namespace Game.Tests.People;

public sealed class ProfilePopupScreenTests : NewcomerTest
{
    private const int Sword = 10030;

    /// <summary>Another player, whose hero has fought in two seasons.</summary>
    private readonly long ann;

    public ProfilePopupScreenTests()
    {
        ann = server.Invite();
        server.Change(ann, person =>
        {
            (person.name, person.heroes) = ("Ann", [new() { clientId = 1 }]);
            foreach (var statistic in new[] { person.statistic, person.heroes[0].statistic })
                (statistic.total, statistic.seasons) = (Count(0, 111), [Count(3, 45), Count(4, 66)]);
        });
    }

    [Fact]
    public void HeroStatisticsCanBeShownBySeason()
    {
        var screen = Open(ann);
        Assert.Contains("\"Ann\"", driver.Dump());
        Assert.Contains("\"< 1\"", driver.Dump()); // hours for that number of battles
        driver.Click(screen.FindAllInChildren<HeroPortraitComponent>().First());
        var seasons = screen.FindAllInChildren<VariantsComponent>().First();
        AssertShows("All seasons", 111);
        seasons.MoveRight();
        AssertShows("Season 4", 66);
        seasons.MoveRight(); // the server sends this season only now
        AssertShows("Season 3", 45);
        seasons.right.OnClick(); // there are no more seasons
        AssertShows("Season 3", 45);

        void AssertShows(string season, int games)
        {
            driver.Run(1);
            Assert.Equal(season, seasons.text.text);
            Assert.Contains($"\"{games}\"", driver.Dump());
        }
    }

    [Fact]
    public void RatingChartZoomsToLastDays()
    {
        OpenFromStart(FeatureId.HeroLeagues);
        server.Change(ann, person => person.ratingDays = [.. Enumerable.Range(0, 80)]);
        Open(ann);
        var whole = FindBegin();
        driver.Click("icon/search");
        Assert.NotEqual(whole, FindBegin());
        driver.Click("icon/search");
        Assert.Equal(whole, FindBegin());

        string FindBegin() => driver.Dump().Split('\n').Single(line => line.Contains("\"Since ", StringComparison.Ordinal));
    }

    /// <summary>The page must not claim that there were no battles, just because the server doesn't answer.</summary>
    [Fact]
    public void FailedSeasonRequestReturnsToAllSeasons()
    {
        OpenFromStart(FeatureId.Knowledge);
        var screen = Open(ann);
        Assert.Contains("\"The valley\"", driver.Dump()); // the part of the tree that Ann is learning
        driver.Click(screen.FindAllInChildren<HeroPortraitComponent>().First());
        server.interrupt = path => path == Calls.Leagues.GetStatistic.path ? """{"error":{"code":"NOT_AVAILABLE"}}""" : null;
        var seasons = screen.FindAllInChildren<VariantsComponent>().First();
        for (var press = 0; press < 2; press++) seasons.MoveRight();
        driver.Run(1);
        Assert.Equal("All seasons", seasons.text.text);
        Assert.Contains("\"111\"", driver.Dump());
    }

    /// <summary>Ann was in a different league in each season, and her hero is in a weekly league.</summary>
    [Fact]
    public void ProfileShowsLeagueOfEachSeasonAndOfHero()
    {
        var begins = server.economy.ratings.leagues;
        server.Change(ann, person =>
        {
            person.statistic.total.rating = person.statistic.seasons[0].rating = begins[2];
            person.statistic.seasons[1].rating = begins[1];
            person.heroes[0].eloRating = 200;
        });
        player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        var screen = Open(ann);
        Assert.Contains("League of the Fair", driver.Dump());
        var seasons = screen.FindAllInChildren<SeasonStatisticsComponent>().Single();
        foreach (var league in new[] { 2, 1, 2 })
        {
            Assert.Contains(Localization.Get(LeagueInfo.Get(league)!.title), seasons.FindAllInChildren<TextComponent>().Select(text => text.text));
            seasons.FindAllInChildren<VariantsComponent>().First().MoveRight();
            driver.Run(1);
        }
    }

    [Fact]
    public void MissingProfileIsReportedAndFailedRequestCanBeRetried()
    {
        server.interrupt = path => path == "v/profile/byId" ? """{"error":{"code":"NOT_AVAILABLE"}}""" : null;
        Open(ann);
        server.interrupt = _ => null;
        driver.Click("Try again");
        driver.Run(1);
        Assert.Contains("\"Ann\"", driver.Dump());
        Open(ann + 1);
        Assert.Contains("Nobody lives here any more", driver.Dump());
    }

    /// <summary>Ratings and leagues only count in battles against other players, and would be too much for newcomers.</summary>
    [Fact]
    public void RatingIsHiddenUntilFirstBattleAgainstPlayers()
    {
        ChosenServer.address = new(InProcessServer.Address); // on their own, they meet it with the hero leagues
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        var plate = WindowSystem.Current!.FindInChildren<ProfileButtonComponent>(_ => true)!;
        driver.Click(plate);
        driver.Settle();
        WindowObject[] places = [plate, WindowSystem.Current];
        Assert.All(places, container => Assert.False(ShowsRating(container)));
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.Duels] = new() { games = 1 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.All(places, container => Assert.True(ShowsRating(container)));

        static bool ShowsRating(WindowObject container)
            => container.FindInChildren<ImageComponent>(image => image.picture == "icon/cup" && image.isActiveInTree) != null;
    }

    [Fact]
    public void OwnProfileHasNoFriendRequestButton()
    {
        Open(player.serverUserId);
        FriendsManager.Refresh(); // as when the server reports news
        driver.Run(1);
        Assert.DoesNotContain("Be friends", driver.Dump());
    }

    /// <summary>Two different heroes are compared, also when the player switches between them. With a single hero there is only one bag.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void GearComparisonNeverShowsSameHeroTwice(int heroes)
    {
        server.Change(player.serverUserId,
            person => person.heroes = [.. Enumerable.Range(1, heroes).Select(hero => new OwnedHero { clientId = hero })]);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        GearComparisonScreen.Open(player, player.GetHeroItem(1)!);
        driver.Settle();
        VariantsComponent[] shown = [.. WindowSystem.Current!.FindAllInChildren<VariantsComponent>()];
        shown[0].MoveRight();
        Assert.Equal(heroes, shown.Select(hero => hero.text.text).Distinct().Count());
        Assert.Equal(heroes, shown.Length);
    }

    [Fact]
    public void GearInBagCanBeInspectedByKeyboard()
    {
        GearComparisonScreen.Open(player, player.GetHeroItem(1)!);
        driver.Settle();
        var bag = WindowSystem.Current!.FindInChildren<HeroInventoryComponent>()!;
        bag.SetInfo(HeroInventoryManager.Open(heroId: 1, [new(Sword, row: 1, column: 1)], []), level: 1);
        var cell = bag.grid.items.First().cells[0];
        WindowInput.Select(bag);
        for (var i = 0; i < cell.row; i++) driver.Key(Key.Down);
        for (var i = 0; i < cell.column; i++) driver.Key(Key.Right);
        driver.Key(Key.Enter);
        driver.Settle();
        Assert.IsType<HeroInventoryDisassembleScreen>(WindowSystem.Current);
    }

    private ProfilePopupScreen Open(long userId)
    {
        ProfilePopupScreen.Open(userId);
        driver.Run(1);
        return WindowSystem.Find<ProfilePopupScreen>()!;
    }

    private static SeasonStatistic Count(int season, int games) => new() { id = season, groups = { [MatchGroup.All] = new() { games = games } } };
}
