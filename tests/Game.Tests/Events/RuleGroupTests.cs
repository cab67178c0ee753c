using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Events;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>An event with two sets of rules that began today.</summary>
public sealed class RuleGroupTests : NewcomerTest
{
    private const int Number = 900;

    private readonly int today;

    public RuleGroupTests()
    {
        today = Begin(new()
        {
            number = Number, name = "TopsyTurvy", days = 2, battle = new(),
            ruleGroup = new()
            {
                name = "topsy-turvy", reward = [new Gold { count = 1000 }],
                challenges =
                [
                    new() { rules = "drums", reward = [new Gold { count = 1 }] },
                    new() { rules = "wings", reward = [new Gold { count = 10 }] },
                ],
            },
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Refresh();
    }

    [Fact]
    public void RuleGroupIsMarkedUntilSeenAndGivesWonRewards()
    {
        Assert.Equal(1, CurrentEvent.Find(Number)!.readyCount);
        driver.Click("Topsy-turvy week");
        driver.Run(1);
        Assert.Equal(0, CurrentEvent.Find(Number)!.readyCount);

        server.Change(player.serverUserId, person
            => person.events = [new() { number = Number, firstDay = today, rulesWon = [0, 1], rulesTaken = [0] }]);
        Refresh();
        Assert.Equal(1, CurrentEvent.Find(Number)!.readyCount);
        var gold = player.resources.gold;
        driver.Click(WindowSystem.Current!.FindInChildren<RewardItemComponent>(reward => reward.isReady)!);
        driver.Run(5);
        Assert.Equal(gold + 1010, player.resources.gold);
        Assert.Equal(0, CurrentEvent.Find(Number)!.readyCount);
    }

    private void Refresh()
    {
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }
}
