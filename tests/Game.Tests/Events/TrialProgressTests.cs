using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Windows;
using VL2.Events;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>Trials that began today. Their points pay for three rewards, one after the other.</summary>
public sealed class TrialProgressTests : NewcomerTest
{
    private const int Number = 900, Hero = 1;

    private readonly int today;

    public TrialProgressTests()
    {
        today = Begin(new()
        {
            number = Number, name = "OpenStage", days = 3, battle = new() { rules = ["drums"], isEqual = true },
            trials = new() { points = [10, 20], again = [0, 5], victory = 10 },
            goods = [new() { price = [new Gems { count = 5 }], reward = [new EventPoints { id = Number, count = 30 }], most = 1 }],
            graph = new() { levels = [Level(10, 33), Level(30, 44), Level(30, 55)] },
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
    }

    /// <summary>After a defeat the player can't win all battles any more, and needn't fight the remaining ones.</summary>
    [Theory]
    [InlineData(2, 1, "Again")]
    [InlineData(1, 0, "icon/restart")]
    public void ALostTrialCanBeRestartedForFree(int games, int wins, string again)
    {
        Open(new() { number = Number, firstDay = today, trials = [new() { hero = Hero, games = games, wins = wins, taken = wins }] });
        Assert.Contains($"Victories: {wins} of 4", driver.Dump());
        driver.Click(again);
        driver.Run(1);
        if (wins > 0) driver.Click("Begin again"); // asks first, so that victories aren't lost by mistake
        driver.Run(1);
        Assert.DoesNotContain(again, driver.Dump());
        Assert.Contains("Victories: 0 of 4", driver.Dump());
    }

    [Fact]
    public void OpenPageAddsNextHeroAfterCountdown()
    {
        server.economy.events[0].trials!.heroesPerDay = 1;
        Open(new() { number = Number, firstDay = today });
        Assert.Contains("Heroes on stage: 1 of 2", driver.Dump());
        server.ahead = TimeSpan.FromSeconds(player.challenges.events[0].heroChallenges!.items!.Max(hero => hero.secs) - 3);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Contains("On stage\nin 0:0", driver.Dump());
        driver.Run(4);
        player.Update();
        driver.Run(1);
        Assert.Contains("Heroes on stage: 2 of 2", driver.Dump());
    }

    [Fact]
    public void MissingPointsForNextRewardCanBeBought()
    {
        Open(new() { number = Number, firstDay = today, passPoints = 12 });
        driver.Click("Rewards");
        driver.Run(1);
        var gold = player.resources.gold;
        Take();
        Assert.Equal((gold + 33, 2), (player.resources.gold, player.challenges.GetById(Number)!.points));

        Take();
        Assert.Contains("Your heroes win them on their own stage.", driver.Dump());
        server.Change(player.serverUserId, person => person.balance[Currency.Gems] = 5);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        driver.Click(WindowSystem.Current!.FindAllInChildren<CostButtonComponent>().Last(button => button.isActiveInTree));
        driver.Run(3);
        driver.Click("Go on");
        driver.Run(3);
        Assert.Equal((gold + 33 + 44, 2), (player.resources.gold, player.challenges.GetById(Number)!.points));
        Assert.Equal(1, TutorialCounter.Get(TutorialCounterId.Purchase));
    }

    /// <summary>After a battle players usually want to continue with the next one.</summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(12, false, true)]
    [InlineData(12, true, false)]
    public void EventOpensAtAffordableRewardsUnlessContinuing(int points, bool isContinuing, bool atRewards)
    {
        Open(new() { number = Number, firstDay = today, passPoints = points }, isContinuing);
        Assert.Equal(atRewards, driver.Dump().Contains("Which way do you go?"));
    }

    private static RewardGraph.Level Level(int points, int gold)
        => new() { nodes = [new() { points = points, reward = [new Gold { count = gold }] }] };

    private void Open(EventProgress progress, bool isContinuing = false)
    {
        server.Change(player.serverUserId, person => person.events = [progress]);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        CustomEventScreen.Open(Number, isContinuing);
        driver.Run(1);
    }

    /// <summary>Takes every reward that has a button. There is never more than one button at a time.</summary>
    private void Take()
    {
        driver.Click(WindowSystem.root.FindAllInChildren<CostButtonComponent>()
            .Single(button => button is { isActiveInTree: true, cost: [{ eventPoints: not null }] }));
        driver.Run(3);
    }
}
