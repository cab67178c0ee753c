using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Menu;
using VL2.Rewards;
using VL2.Seasons;
using VL2.ServerApi;

namespace Game.Tests.Seasons;

/// <summary>Tests for the windows in the main menu that celebrate something.</summary>
public sealed class SeasonEndTests : NewcomerTest
{
    public SeasonEndTests()
    {
        OpenFromStart(FeatureId.Season);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        SeasonEndManager.instance.InitializeAfterAuth(null);
        LeaguesManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
    }

    private static int countedGold
        => int.Parse(WindowSystem.Find<MainScreen>()!.FindAllInChildren<ResourceItemComponent>().First(counter => counter.isActiveInTree).label.text
            .Replace(",", ""));

    [Fact]
    public void SeasonEndIsShownOnceAfterMatch()
    {
        ChangeProfile(person => person.season.bestRating = 260);
        var gold = countedGold;
        var match = WindowSystem.Show<Match>()!;
        server.ahead = TimeSpan.FromDays(28);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        Assert.Same(match, WindowSystem.Current);
        match.Hide();
        driver.Run(4);
        Assert.Contains("Iron Horseshoe", driver.Dump());
        Assert.Contains($"\"+{player.resources.gold - gold:#,0}\"", driver.Dump());
        Assert.Equal(gold, countedGold);

        driver.ClickAt(new(10, 10)); // the window is shown only once, so a stray click must not close it
        driver.Run(1);
        Assert.IsType<SeasonEndScreen>(WindowSystem.Current);
        driver.Click(WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Single(button => button.isEssential));
        driver.Run(3);
        Assert.Equal(player.resources.gold, countedGold);
        ChangeProfile(person => person.renamings++);
        Assert.Null(player.seasonCompletion);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>A league that was reached before the game had this window isn't celebrated.</summary>
    [Fact]
    public void EachLeagueIsCelebratedOnce()
    {
        OpenFromStart(FeatureId.HeroLeagues);
        ChangeProfile(person => person.statistic.total.rating = 90);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        ChangeProfile(person => person.statistic.total.rating = 460);
        Assert.Contains("Bronze Bell", driver.Dump());
        Assert.Contains("can hold these cards", driver.Dump()); // golden chests, from the second league on
        driver.Click("Later");
        driver.Run(1);
        ChangeProfile(person => person.statistic.total.rating = 500);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    private void ChangeProfile(Action<Person> change)
    {
        server.Change(player.serverUserId, change);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }

    private sealed class Match : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }
}
