using Game.Tests.Online;
using Server.Economy;
using Stage.Windows;
using VL2.Events;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>An event that began today. Its wheel has three prizes: the player excludes one, and the others come once each.</summary>
public sealed class SmallWheelTests : NewcomerTest
{
    private const int Number = 900;

    public SmallWheelTests()
    {
        Begin(new()
        {
            number = Number, name = "Attic", days = 3,
            smallWheel = new()
            {
                tokens = 2, exclusions = 1,
                fields = [.. from gold in new[] { 100, 20, 3 }
                             select new SmallWheel.Field { weight = 1, reward = [new Server.People.Gold { count = gold }] }],
            },
        }, inDays: 1);
        server.ahead = TimeSpan.FromDays(1);
        server.Change(player.serverUserId, person => person.eventTokens[Number] = 4);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        CustomEventScreen.Open(Number);
        driver.Run(1);
    }

    [Fact]
    public void WheelGivesAllPrizesExceptTheExcludedOne()
    {
        Choose(0);
        Choose(0); // deselects it again
        Choose(1);
        Choose(2); // only one can be excluded
        var gold = player.resources.gold;
        driver.Click("Leave these out");
        driver.Run(1);
        for (var spin = 0; spin < 2; spin++)
        {
            driver.Click("Spin");
            driver.Run(8);
        }
        Assert.Equal(gold + 103, player.resources.gold);
        Assert.False(Counters.areHeld);
        Assert.Contains("You've won it all", driver.Dump());
    }

    [Fact]
    public void EndedEventIsMarkedOnlyIfTokensSufficeForSpin()
    {
        server.ahead = TimeSpan.FromDays(4);
        Assert.Equal([1, 0], new[] { 4, 1 }.Select(CountReady));
    }

    private int CountReady(int tokens)
    {
        server.Change(player.serverUserId, person => person.eventTokens[Number] = tokens);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        return CurrentEvent.Find(Number)!.readyCount;
    }

    private void Choose(int prize)
    {
        driver.Click(WindowSystem.Find<CustomEventScreen>()!.FindAllInChildren<RewardItemComponent>().ElementAt(prize));
        driver.Run(0.5f);
    }
}
