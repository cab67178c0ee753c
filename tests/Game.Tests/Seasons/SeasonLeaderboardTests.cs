using Game.Tests.Online;
using Server.People;
using Stage.Input;
using Stage.Windows;
using VL2.Heroes;
using VL2.Matches;
using VL2.People;
using VL2.Seasons.Rankings;
using VL2.ServerApi;

namespace Game.Tests.Seasons;

/// <summary>Tests for the ranking of a season, with the data of the game server.</summary>
public sealed class SeasonLeaderboardTests : NewcomerTest
{
    [Fact]
    public void LeaderboardOfSinglePlayerShowsRankAndNextLeague()
    {
        Show();
        Assert.Contains("Win a battle of “Surprise me”", driver.Dump());
        Reach(player.serverUserId, 3120);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Contains($"\"1 {player.userName} 3120\"", driver.Dump());
        Assert.Contains("Bronze Bell", driver.Dump()); // the next league
    }

    [Fact]
    public void OpenLeaderboardUpdatesRanksAndOpensProfiles()
    {
        var friend = server.Invite();
        server.Change(friend, person => person.name = "Ludmila");
        Reach(friend, 3200);
        Reach(player.serverUserId, 3120);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Show();
        var first = driver.Dump();
        Assert.True(first.IndexOf("\"1 Ludmila 3200\"", StringComparison.Ordinal)
            < first.IndexOf($"\"2 {player.userName} 3120\"", StringComparison.Ordinal));
        Reach(player.serverUserId, 3240);
        FinishedMatches.RefreshProfile();
        driver.Run(1);
        Assert.Contains($"\"1 {player.userName} 3240\"", driver.Dump());
        driver.Click("2 Ludmila 3200");
        driver.Run(1);
        Assert.IsType<ProfilePopupScreen>(WindowSystem.Current);
    }

    /// <summary>The progress is shown only until the page is closed.</summary>
    [Fact]
    public void TheLeaderboardShowsProgressSinceTheLastVisit()
    {
        server.economy.ratings.seasonEnd.ladder.places = 0; // without neighbours in the list
        var friend = server.Invite();
        Reach(friend, 3200);
        foreach (var (rating, change) in new[] { (3120, null), (3240, "+1"), (3240, null), (3130, "\u22121") })
        {
            Reach(player.serverUserId, rating);
            FinishedMatches.RefreshProfile();
            driver.Run(1);
            Show();
            foreach (var other in new[] { "+1", "\u22121" })
                Assert.Equal(other == change, driver.Dump().Contains($"\"{other}\"", StringComparison.Ordinal));
            WindowSystem.Current!.Hide();
            driver.Run(1);
        }
    }

    [Fact]
    public void FailedLeaderboardRequestCanBeRetried()
    {
        server.interrupt = path => path == Calls.Leagues.GetLeagueBoard.path ? """{"error":{"code":500}}""" : null;
        Show();
        server.interrupt = _ => null;
        driver.Click("Try again");
        driver.Run(1);
        Assert.Contains("Win a battle of “Surprise me”", driver.Dump());
        server.interrupt = path => path == Calls.Leagues.GetLeagueBoard.path ? """{"error":{"code":500}}""" : null;
        driver.Click("Iron Horseshoe");
        driver.Run(2);
        server.interrupt = _ => null;
        driver.Click("Try again"); // the list shown before belonged to another league
        driver.Run(1);
        Assert.DoesNotContain("Try again", driver.Dump());
    }

    /// <summary>Most answers arrive at once, and the message would only flicker.</summary>
    [Fact]
    public void LoadingMessageAppearsOnlyAfterDelay()
    {
        Show();
        server.silence = Task.Delay(Timeout.Infinite);
        driver.Click("Iron Horseshoe");
        driver.Run(0.1f);
        Assert.DoesNotContain("Asking the server", driver.Dump());
        Assert.Contains("Win a battle of “Surprise me”", driver.Dump()); // the previous list
        driver.Run(1);
        Assert.Contains("Asking the server", driver.Dump());
        Assert.DoesNotContain("Win a battle of “Surprise me”", driver.Dump());
    }

    [Fact]
    public void LateResponseForOtherLeagueKeepsLoadingMessage()
    {
        Show();
        var response = new TaskCompletionSource();
        server.silence = response.Task;
        Press(PadButton.RightShoulder, PadButton.RightShoulder);
        server.silence = Task.Delay(Timeout.Infinite);
        response.SetResult(); // for the league that isn't open any more
        for (var i = 0; i < 3; i++)
        {
            driver.Run();
            Assert.Contains("Asking the server", driver.Dump());
        }
    }

    /// <summary>People can be selected with the mouse and with a gamepad.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LeaderboardCanBeFilteredByLeagueAndHero(bool hasPad)
    {
        server.economy.ratings.seasonEnd.ladder.places = 0; // without neighbours in the list
        var friend = server.Invite();
        server.Change(friend, person =>
        {
            person.name = "Ludmila";
            person.heroes.Add(new() { clientId = 3 });
        });
        Reach(friend, 300);
        Show();
        Assert.DoesNotContain("Ludmila", driver.Dump());
        if (hasPad) Press(PadButton.Right, PadButton.Right, PadButton.Right); // the first press only shows the selection
        else driver.Click("Iron Horseshoe");
        driver.Run(2);
        Assert.Contains("1 Ludmila 300", driver.Dump());
        if (hasPad) Press(PadButton.Up, PadButton.South);
        else driver.Click(WindowSystem.Current!.FindAllInChildren<HeroPortraitComponent>().First(portrait => portrait.hero.clientId == 1));
        driver.Run(1);
        Assert.Contains("Nobody has won with this hero yet", driver.Dump());
    }

    /// <summary>Nobody would move up through a long list to reach the leagues above it.</summary>
    [Fact]
    public void ShoulderButtonsSwitchLeagueFromAnywhereOnPage()
    {
        Show();
        driver.SwitchToPad();
        WindowInput.Select(WindowSystem.Current!.FindAllInChildren<HeroPortraitComponent>().Last(portrait => portrait.isActiveInTree));
        Press(PadButton.RightShoulder, PadButton.RightShoulder, PadButton.LeftShoulder);
        Assert.Equal("league \"Copper Kettle\"", WindowInput.Selected?.description);
    }

    private void Press(params PadButton[] buttons)
    {
        driver.SwitchToPad();
        foreach (var button in buttons)
        {
            driver.PressPad(button);
            driver.Run(1);
        }
    }

    private void Show()
    {
        WindowSystem.Show<LeaderboardScreen>();
        driver.Run(1);
    }

    /// <summary>Sets a player's best rating of this season.</summary>
    private void Reach(long id, int rating) => server.Change(id, person =>
    {
        person.season.id = int.Max(person.season.id, player.challenges.GetBattlePass()!.seasonId);
        person.season.bestRating = rating;
        person.statistic.seasons = [new SeasonStatistic { id = person.season.id, rating = rating }];
    });
}
