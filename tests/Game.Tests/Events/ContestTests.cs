using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Windows;
using VL2.Events.Contests;
using VL2.Menu;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>A race and a tournament that began today.</summary>
public sealed class ContestTests : NewcomerTest
{
    private const int Number = 900;

    private readonly int today;

    public ContestTests()
    {
        var contest = new Contest
        {
            places = 5, rivals = new() { matches = 0, winPercent = 50 }, prizes = [new() { place = 5, reward = [new Gold { count = 33 }] }],
        };
        today = Begin(new()
        {
            number = Number, name = "Meadow", days = 2, race = contest,
            tournament = new() { battles = 3, best = 2, win = 100, defeat = 20, fastSeconds = 300, secondsPerPoint = 3, daily = contest },
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        ContestEndManager.instance.InitializeAfterAuth(null);
        Pass(days: 0);
    }

    [Fact]
    public void TournamentShowsStandingAndEachEndGivesPrizeOnce()
    {
        server.Change(player.serverUserId, person => person.events =
        [
            new() { number = Number, firstDay = today, places = [new() { points = 120 }, new() { day = 1, points = 120, scores = [120] }] },
        ]);
        Pass(days: 0);
        driver.Click("Meadow tournament");
        driver.Run(1);
        Assert.Contains("First place", driver.Dump());
        Assert.Contains("120", driver.Dump());
        driver.Click("icon/info");
        driver.Run(1);
        Assert.Contains("Your place brings", driver.Dump());
        WindowSystem.Current!.Hide();

        var gold = player.resources.gold;
        Pass(days: 4); // both contests and the event are over
        foreach (var end in new[] { "day 1 is over", "all days together" })
        {
            driver.Run(3);
            Assert.Contains(end, driver.Dump());
            driver.Click("Take it");
            driver.Run(5);
        }
        Assert.IsNotType<ContestEndScreen>(WindowSystem.Current);
        Assert.Equal(gold + 66, player.resources.gold);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void OneBattleIsEnoughHintIsHiddenAfterGivingUp(int givenUp, bool isShown)
    {
        server.Change(player.serverUserId, person => person.events =
        [
            new() { number = Number, firstDay = today, places = [new() { day = 1, scores = [.. new int[givenUp]] }] },
        ]);
        Pass(days: 0);
        driver.Click("Meadow tournament");
        driver.Run(1);
        Assert.Equal(isShown, driver.Dump().Contains("One battle is enough"));
    }

    /// <summary>Such a server could report ended contests endlessly, and the player would never get past them.</summary>
    [Theory]
    [InlineData("""{"error":{"code":"NOT_AVAILABLE"}}""")]
    [InlineData("""{"data":{"drops":[]}}""")]
    public void ContestResultsWithoutAPrizeAreShownOnlyOnce(string answer)
    {
        server.Change(player.serverUserId, person => person.events =
        [
            new() { number = Number, firstDay = today, places = [new() { points = 120 }, new() { day = 1, points = 120, scores = [120] }] },
        ]);
        Pass(days: 4);
        driver.Run(3);
        server.interrupt = path =>
        {
            if (path != Calls.Events.TakeRestOfSeason.path) return null;
            server.Change(player.serverUserId, person => person.contestEnds[0].place++); // a new result each time
            return answer;
        };
        driver.Click("Take it");
        driver.Settle();
        if (answer.Contains("error")) driver.Click("OK");
        driver.Run(70);
        Assert.IsType<MainScreen>(WindowSystem.Current);

        server.interrupt = _ => null;
        ContestEndManager.instance.InitializeAfterAuth(null); // as after a lost connection
        driver.Run(3);
        Assert.IsType<ContestEndScreen>(WindowSystem.Current);
    }

    private void Pass(int days)
    {
        server.ahead += TimeSpan.FromDays(days);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }
}
