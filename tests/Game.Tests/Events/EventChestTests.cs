using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Events;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>An event that began today. Two victories fill its chest.</summary>
public sealed class EventChestTests : NewcomerTest
{
    private const int Number = 900;

    private readonly int firstDay;

    public EventChestTests()
    {
        firstDay = Begin(new()
        {
            number = Number, name = "Harvest", days = 3,
            road = new() { steps = [new() { points = 50, free = [new Gold { count = 5 }] }] },
            chest = new() { victories = 2, hours = 12, price = [new Gems { count = 1 }], reward = [new Gold { count = 33 }] },
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Fill(1);
        CustomEventScreen.Open(Number);
        driver.Run(1);
    }

    [Fact]
    public void FullChestOpensAndShowsWhenTheNextBegins()
    {
        Assert.Contains("1 / 2", driver.Dump());
        Fill(2);
        Assert.Equal(1, CurrentEvent.Find(Number)!.readyCount);
        var gold = player.resources.gold;
        driver.Click("Open");
        driver.Run(3);
        Assert.Equal(gold + 33, player.resources.gold);
        Assert.Equal(0, CurrentEvent.Find(Number)!.readyCount);
        Assert.Contains("12:00:00", driver.Dump());
    }

    /// <summary>A countdown to the next one would promise something that never comes.</summary>
    [Fact]
    public void AfterTheLastChestOnlyTheOneForSaleIsShown()
    {
        server.economy.events[0].chest!.hours = 72;
        Fill(2);
        driver.Click("Open");
        driver.Run(3);
        driver.Click("icon/chest");
        driver.Run(1);
        Assert.Contains("Victories fill no more chests here", driver.Dump());
        driver.Click("Buy one now");
        driver.Run(3);
        Assert.DoesNotContain("icon/chest", driver.Dump());
    }

    /// <summary>With a gamepad, a second press must not buy anything; the player first has to move to the price above the chest.</summary>
    [Fact]
    public void AnotherChestCanBeBoughtWithAGamepad()
    {
        var gold = player.resources.gold;
        driver.PressPad(Stage.Input.PadButton.Down);
        WindowInput.Select(WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Single(button => button.label.text == "1 / 2"));
        for (var press = 0; press < 2; press++)
        {
            driver.PressPad(Stage.Input.PadButton.South);
            driver.Run(1);
        }
        Assert.Contains("Victories fill this chest: 1 of 2", driver.Dump());
        Assert.Equal(gold, player.resources.gold);
        driver.PressPad(Stage.Input.PadButton.Up);
        driver.PressPad(Stage.Input.PadButton.South);
        driver.Run(3);
        Assert.Equal(gold + 33, player.resources.gold);
        Assert.Null(CurrentEvent.Find(Number)!.rules.chestForSale);
    }

    /// <summary>The page can still be open at midnight.</summary>
    [Fact]
    public void AnotherChestIsForSaleAgainTheNextDay()
    {
        driver.Run(10);
        player.Update(); // saves what the page has remembered: after midnight, the answer to that would contain the new offer
        driver.Run(1);
        server.Change(player.serverUserId, person => person.today.bought[20_000 + Number] = 1);
        server.ahead = TimeSpan.FromSeconds(player.shop.data.validSec - 20);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Null(CurrentEvent.Find(Number)!.rules.chestForSale);
        driver.Run(10);
        player.Update();
        driver.Run(1);
        Assert.NotNull(CurrentEvent.Find(Number)!.rules.chestForSale);
    }

    [Fact]
    public void ChestIsHiddenIfTheServerSendsNone()
    {
        player.heroEvent.SetInfo(new());
        player.RaiseCallback(CallbackEventType.ChallengesChanged);
        driver.Run(1);
        Assert.DoesNotContain("1 / 2", driver.Dump());
    }

    /// <summary>An event that returns next week is listed twice.</summary>
    [Fact]
    public void FullChestIsReadyOnlyInTheRunningEvent()
    {
        var rules = server.economy.events[0];
        rules.weeks = [.. rules.weeks, 1 + rules.weeks[0] % 52];
        Fill(2);
        Assert.Equal([1, 0], CurrentEvent.GetAll().Select(current => current.readyCount));
    }

    private void Fill(int victories)
    {
        server.Change(player.serverUserId, person => person.events = [new() { number = Number, firstDay = firstDay, chestVictories = victories }]);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }
}
