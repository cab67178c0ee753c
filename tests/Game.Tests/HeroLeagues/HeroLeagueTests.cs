using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Heroes;
using VL2.HeroLeagues;
using VL2.Leaderboards;
using VL2.Menu;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.HeroLeagues;

/// <summary>Tests for the weekly hero leagues, as players see them.</summary>
public sealed class HeroLeagueTests : NewcomerTest
{
    [Fact]
    public void AnEndedWeekBringsItsPrizesOnce()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        LeagueResultsManager.instance.InitializeAfterAuth(null);
        var gold = player.GetResourceValue(GiftType.Gold);
        server.Change(player.serverUserId, person =>
        {
            foreach (var hero in person.heroes.Take(2)) hero.leagueEnds.Add(new() { week = 1, place = 20, tokens = 40 });
        });
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(2);
        Assert.Contains("The heroes' week is over", driver.Dump());
        driver.Click("Take it");
        driver.Run(5);
        Assert.Equal(gold + 2 * (15 + 1), // and two hundredths of a level for 60 gold
             player.GetResourceValue(GiftType.Gold));
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(2);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void LeaguePageWithoutOwnPlaceShowsOpponents()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.Compare(1);
        driver.Run(2);
        Assert.Contains("Marshal has no place yet", driver.Dump());
        driver.Click("icon/info");
        driver.Run(1);
        Assert.Contains("350+", driver.Dump()); // the rating of the highest league
        driver.Key(Key.Escape);
        var page = WindowSystem.Find<HeroLeagueScreen>()!;
        driver.Click(page.FindAllInChildren<Stage.Windows.Components.ButtonComponent>()
            .First(button => button.description?.StartsWith("button \"1 ", StringComparison.Ordinal) == true));
        driver.Settle();
        Assert.IsType<ComputerPlayerScreen>(WindowSystem.Current);
    }

    /// <summary>The table of an ended week must not stay for another minute.</summary>
    [Fact]
    public void AnOpenLeagueTableIsReplacedWhenTheWeekEnds()
    {
        const int Left = 5;
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.Compare(1);
        driver.Run(2);
        server.ahead += TimeSpan.FromSeconds(player.GetHeroItem(1)!.heroLeague.data!.secondsTimeRemaining - Left);
        driver.Key(Key.Escape);
        driver.Run(1);
        WindowSystem.Find<MainScreen>()!.Compare(1);
        driver.Run(2);
        var wasAsked = false;
        server.interrupt = path =>
        {
            wasAsked |= path == Calls.Leagues.GetHeroLeague.path;
            return null;
        };
        driver.Run(2 * Left);
        Assert.True(wasAsked);
    }

    [Fact]
    public void AllHeroesCanBeChosenWithoutScrolling()
    {
        OpenFromStart(FeatureId.PlayerLevel); // beginners only see their leader
        server.Change(player.serverUserId, person =>
        {
            for (var hero = 1; hero <= 8; hero++)
                if (!person.heroes.Exists(own => own.clientId == hero)) person.heroes.Add(new() { clientId = hero });
        });
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.Compare(1);
        driver.Run(2);
        var portraits = WindowSystem.Find<HeroLeagueScreen>()!.FindAllInChildren<HeroPortraitComponent>().ToArray();
        Assert.Equal(8, portraits.Length);
        Assert.All(portraits, portrait => Assert.InRange(portrait.placeOnStage.yMax, 0, WindowSystem.screen.height));
    }

    /// <summary>The table shown before belongs to another hero.</summary>
    [Fact]
    public void AFailedLeagueTableCanBeRequestedAgain()
    {
        OpenFromStart(FeatureId.PlayerLevel); // beginners only see their leader
        server.Change(player.serverUserId, person => person.heroes.Add(new() { clientId = 3 }));
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.Compare(1);
        driver.Run(2);
        var response = new TaskCompletionSource();
        server.silence = response.Task;
        server.interrupt = path => path == Calls.Leagues.GetHeroLeague.path ? """{"error":{"code":500}}""" : null;
        WindowSystem.Find<HeroLeagueScreen>()!.FindAllInChildren<HeroPortraitComponent>().First(portrait => portrait.hero.clientId == 3).OnClick();
        driver.Run(1);
        Assert.Contains("Asking the server", driver.Dump());
        Assert.DoesNotContain("Marshal has no place yet", driver.Dump());
        response.SetResult();
        driver.Run(2);
        Assert.DoesNotContain("Marshal has no place yet", driver.Dump());
        server.interrupt = _ => null;
        driver.Click("Try again");
        var table = WindowSystem.Find<HeroLeagueScreen>()!.FindInChildren<LeaderboardComponent>()!;
        for (var frame = 0; frame < 60; frame++)
        {
            driver.Run();
            Assert.Equal(table.isActiveInTree, driver.Dump().Contains("has no place yet")); // otherwise everything below this text would jump
        }
        Assert.Contains("has no place yet", driver.Dump());
    }
}
