using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Events;
using VL2.Menu;
using VL2.Notifications;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>An event that begins tomorrow and lasts three days.</summary>
public sealed class EventScreenTests : NewcomerTest
{
    private const int Number = 900;

    private readonly int firstDay;

    public EventScreenTests()
    {
        server.economy.seasonPass.gifts = [[new Gold { count = 7 }]];
        firstDay = Begin(new()
        {
            number = Number, name = "Harvest", days = 3, pass = [new Gems { count = 5 }],
            matches = new() { win = 10, defeat = 4, passWin = 2 },
            road = new()
            {
                steps =
                [
                    new() { points = 10, free = [new Gold { count = 33 }], pass = [new Gold { count = 44 }] },
                    new() { points = 30, free = [new Gold { count = 55 }] },
                ],
            },
        }, inDays: 1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Pass(days: 0);
    }

    [Fact]
    public void OpenEventScreenFollowsPhasesAndClosesAfterEvent()
    {
        driver.Click("Harvest feast");
        driver.Run(1);
        Assert.Contains("Begins in", driver.Dump());
        Pass(days: 1);
        Assert.Contains("2d", driver.Dump());
        Assert.Contains("More points for each victory: +2", driver.Dump());
        Reach(12);
        Assert.Contains("Rewards that wait for you:\u00a01", driver.Dump());
        Pass(days: 3);
        Assert.Contains("It's over", driver.Dump());
        Assert.DoesNotContain("for each victory", driver.Dump()); // the pass is still sold, but victories don't count any more
        Assert.Contains("Rewards that wait for you:\u00a01", driver.Dump());
        driver.Click("Take all");
        driver.Run(3);
        Assert.DoesNotContain("Victories to a reward", driver.Dump());
        Pass(days: 2);
        Assert.IsNotType<CustomEventScreen>(WindowSystem.Current);
        Assert.DoesNotContain("Harvest feast", driver.Dump());
    }

    /// <summary>An empty row would take space from the others, so that small windows show everything smaller.</summary>
    [Fact]
    public void NothingIsAboveTheRoadBeforeTheEvent()
    {
        driver.Click("Harvest feast");
        driver.Run(1);
        var panel = WindowSystem.Current!.FindInChildren<RoadComponent>()!.parent!;
        Assert.Same(panel, panel.parent!.Children.OfType<WindowObject>().First(row => row.active));
    }

    [Fact]
    public void SelectionStartsAtRoadInsteadOfCounters()
    {
        Pass(days: 1);
        driver.Click("Harvest feast");
        driver.Run(1);
        driver.Key(Stage.Input.Key.Down);
        Assert.IsType<RewardItemComponent>(WindowInput.Selected);
    }

    /// <summary>If there are no rewards to take, the button "Take all" disappears while the page opens.</summary>
    [Theory]
    [InlineData(0, typeof(RewardItemComponent))]
    [InlineData(12, typeof(ButtonComponent))]
    public void AGamepadAlwaysHasASelectionInAnEvent(int points, Type selected)
    {
        Pass(days: 1);
        if (points > 0) Reach(points);
        driver.PressPad(Stage.Input.PadButton.Down);
        CustomEventScreen.Open(Number);
        driver.Run(1);
        Assert.IsType(selected, WindowInput.Selected);
    }

    [Theory]
    [InlineData(4, "Victories to a reward: 2")]
    [InlineData(10, "Battles to a reward: 2")]
    public void RemainingBattlesIncludeDefeatsOnlyIfTheyCountEqually(int forDefeat, string words)
    {
        server.economy.events[0].matches!.defeat = forDefeat;
        Pass(days: 1);
        Reach(10);
        driver.Click("Harvest feast");
        driver.Run(1);
        driver.Click("Take all");
        driver.Run(3);
        Assert.Contains(words, driver.Dump());
    }

    [Fact]
    public void RoadRewardsAreTakenOnceAndPassAddsMore()
    {
        Pass(days: 1);
        Reach(12);
        driver.Click("Harvest feast");
        driver.Run(1);
        var gold = player.resources.gold;
        driver.Click("Take all");
        driver.Run(3);
        Assert.Equal(gold + 33, player.resources.gold);
        Assert.DoesNotContain("Take all", driver.Dump());

        driver.Click(WindowSystem.Current!.FindAllInChildren<CostButtonComponent>().Single(button => button.isActiveInTree));
        driver.Run(1);
        Assert.Equal(gold + 33 + 7, player.resources.gold);
        driver.Click("Take all");
        driver.Run(3);
        Assert.Equal(gold + 33 + 7 + 44, player.resources.gold);
    }

    /// <summary>Steps of the road move to where the pass was, so a second press there has to be confirmed.</summary>
    [Fact]
    public void SecondPressAfterBuyingPassNeedsConfirmation()
    {
        server.economy.events[0].stepsAhead = new() { steps = 1, price = [new Gems { count = 1 }] };
        Pass(days: 1);
        Reach(12);
        driver.Click("Harvest feast");
        driver.Run(1);
        var gems = player.resources.gems;
        var pass = WindowSystem.Current!.FindAllInChildren<CostButtonComponent>().Single(button => button.isActiveInTree);
        var position = pass.placeOnStage.center;
        for (var i = 0; i < 2; i++)
        {
            driver.ClickAt(position);
            driver.Run(3);
        }
        Assert.Equal(gems - 5, player.resources.gems);
        Assert.Contains("Do you want to buy this?", driver.Dump());
    }

    /// <summary>
    /// The event begins and ends during matches. Its start and its last day are announced in the menu, and unclaimed rewards are handed over there.
    /// </summary>
    [Fact]
    public void EventNewsWaitForTheEndOfAMatch()
    {
        EventNotifier.instance.InitializeAfterAuth(null);
        EventEndManager.instance.InitializeAfterAuth(null);
        Fight(days: 1);
        ShowNotifications();
        Assert.Contains("Harvest feast: it has begun", driver.Dump());
        driver.Run(10);
        Pass(days: 1);
        ShowNotifications();
        Assert.DoesNotContain("has begun", driver.Dump());
        Pass(days: 1);
        EventNotifier.instance.InitializeAfterAuth(null);
        ShowNotifications();
        Assert.Contains("Harvest feast. Ends in", driver.Dump());

        Reach(12);
        var gold = player.resources.gold;
        Fight(days: 3);
        Assert.IsType<EventEndScreen>(WindowSystem.Current);
        Assert.Contains("Rewards reached: 1 of 2", driver.Dump());
        driver.Click("Untie the ribbon");
        driver.Run(3);
        Assert.Equal(gold + 33, player.resources.gold);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    private void ShowNotifications()
    {
        NotificationsManager.instance.UpdateTick(0);
        driver.Run(1);
    }

    private void Fight(int days)
    {
        var match = WindowSystem.Show<Match>()!;
        Pass(days);
        Assert.Same(match, WindowSystem.Current);
        match.Hide();
        driver.Run(2);
    }

    private void Pass(int days)
    {
        server.ahead += TimeSpan.FromDays(days);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }

    private void Reach(int points)
    {
        server.Change(player.serverUserId, person => person.events = [new() { number = Number, firstDay = firstDay, passPoints = points }]);
        Pass(days: 0);
    }

    private sealed class Match : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }
}
