using Game.Tests.Online;
using Server.Economy;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Events;
using VL2.Events.Wheel;
using VL2.Gameplay;
using VL2.Menu;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Wheel;

namespace Game.Tests.Events;

/// <summary>A fair that began today and lasts three days. Each field of its wheel gives something different.</summary>
public sealed class WheelTests : NewcomerTest
{
    private const int Number = 900;

    public WheelTests()
    {
        server.economy.start.Find(FeatureId.Quests)!.matches = 0;
        Begin(new()
        {
            number = Number, name = "Fair", days = 3,
            wheel = new()
            {
                quests = [1, 1], open = 2, tokens = 10, spins = [new() { spins = 1, tokens = 10, gems = 5 }, new() { spins = 10, tokens = 20 }],
                fields = [.. Enumerable.Range(0, 2)
                .Select(_ => new Wheel.WheelField { percent = 50, reward = [new Server.People.Gold { count = 7 }] })],
            },
        }, inDays: 1);
        server.ahead = TimeSpan.FromDays(1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Refresh();
    }

    private bool isTurning => WindowSystem.root.FindAllInChildren<TurningWheelComponent>().Any(wheel => wheel.isTurning);

    [Fact]
    public void QuestTokensPayForWheelSpins()
    {
        server.Change(player.serverUserId, person => person.counts = [.. Enumerable.Repeat(100_000f, PlayerStatistic.KeysCount)]);
        Refresh();
        HomeScreen.current!.OpenQuests(Number);
        driver.Run(1);
        Assert.Contains("To the wheel", driver.Dump());
        TakeQuests();
        Assert.Equal(20, player.resources.Get(Currency.LiveActivityToken));

        driver.Click("To the wheel");
        driver.Run(1);
        var gold = player.resources.gold;
        foreach (var (button, turns, tokens) in new[] { ("Spin for free", 1, 20), ("Spin ×10", 11, 0) })
        {
            driver.Click(button);
            driver.Run(1);
            Assert.True(isTurning);
            driver.Run(8);
            Assert.False(isTurning);
            Assert.Equal((gold + 7 * turns, tokens), (player.resources.gold, player.resources.Get(Currency.LiveActivityToken)));
        }
        HomeScreen.current.FindInChildren<TabsComponent>(tabs => tabs.isActiveInTree)!.Select(0);
        driver.Click("To the quests");
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.Contains("To the wheel", driver.Dump()); // the quests of the fair, not the ones that were open before
    }

    [Fact]
    public void QuestsOfTwoFairsShareOnePage()
    {
        var fair = server.economy.events[0];
        server.economy.events =
            [fair, new() { number = Number + 1, name = "Lanterns", weeks = fair.weeks, weekday = fair.weekday, days = 5, wheel = fair.wheel }];
        server.ahead += TimeSpan.FromDays(1);
        Refresh();
        server.Change(player.serverUserId, person => person.counts = [.. Enumerable.Repeat(100_000f, PlayerStatistic.KeysCount)]);
        HomeScreen.current!.Open(HomeScreen.Quests);
        Refresh();
        TakeQuests();
        Assert.Equal(40, player.resources.Get(Currency.LiveActivityToken));
        using var log = new CapturedLog();
        driver.Click(WindowSystem.root.FindAllInChildren<ButtonComponent>()
            .Last(button => button is { isActiveInTree: true, label.text: "To the wheel" }));
        driver.Run(1);
        Assert.Contains("Night of lanterns", driver.Dump());
        driver.Click(WindowSystem.Current!.FindInChildren<ButtonComponent>(button => button.meaning.key == "Event|Fair")!);
        Assert.Equal(["CustomEventScreen Lanterns", "CustomEventScreen Fair"],
            log.texts.Where(text => text.Contains("window_open")).Select(text => text.Split("id=")[1]));
    }

    [Theory]
    [InlineData("Straight to the prize")]
    [InlineData("icon/back")]
    public void WheelAnimationCanBeSkipped(string button)
    {
        Turn();
        driver.Click(button);
        driver.Run(0.5f);
        Assert.False(isTurning);
        Assert.False(Counters.areHeld);
    }

    /// <summary>The same key spins the wheel, skips the animation and continues.</summary>
    [Fact]
    public void OneKeySpinsWheelSkipsAnimationAndContinues()
    {
        CustomEventScreen.Open(Number);
        driver.Run(1);
        WindowInput.Select(driver.Find("Spin for free"));
        driver.Key(Key.Enter);
        driver.Run(0.5f);
        Assert.True(isTurning);
        driver.Key(Key.Enter);
        driver.Run(1);
        Assert.False(isTurning);
        driver.Key(Key.Enter);
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current); // without tokens the key leads to the quests
    }

    [Fact]
    public void TheWheelStopsBeforeItsWindowClosesWithTheFair()
    {
        Turn();
        server.ahead += TimeSpan.FromDays(9);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.True(isTurning);
        driver.Run(5);
        Assert.False(Counters.areHeld);
        Assert.False(WindowSystem.IsOpen<CustomEventScreen>());
    }

    /// <summary>The button disappears while the wheel turns, and further presses where the prize was shown cost nothing.</summary>
    [Fact]
    public void WheelCanBeSpunForGemsWithoutTokens()
    {
        server.Change(player.serverUserId, person => person.balance[Currency.Gems] = 20);
        Refresh();
        Turn();
        Assert.Null(FindInstead());
        var skip = driver.Find("Straight to the prize").placeOnStage;
        driver.Click("Straight to the prize");
        driver.Run(1);
        var instead = FindInstead()!;
        Assert.True(instead.placeOnStage.yMax <= skip.yMin);
        driver.Click(instead);
        driver.Run(0.5f);
        Assert.True(isTurning);
        Assert.Null(FindInstead());
        driver.Run(8);
        Assert.Equal(15, player.resources.gems);

        static CostButtonComponent? FindInstead()
            => WindowSystem.Current!.FindInChildren<CostButtonComponent>(button => button.isActiveInTree && button.meaning.key == "Spin");
    }

    [Fact]
    public void AllQuestsPageIncludesFairQuests()
    {
        server.economy.start.Find(FeatureId.Season)!.matches = 0;
        Refresh();
        HomeScreen.current!.OpenQuests(Number);
        driver.Settle();
        var fair = Read();
        Assert.Equal(2, fair.Length);
        driver.Click("All");
        driver.Settle();
        Assert.Empty(fair.Except(Read()));

        static string[] Read() => [.. WindowSystem.root.FindAllInChildren<QuestProgressComponent>().Where(quest => quest.isActiveInTree)
            .Select(quest => quest.FindInChildren<TextComponent>()!.text)];
    }

    private void TakeQuests()
    {
        driver.Click("Feasts");
        var cards = WindowSystem.root.FindInChildren<WheelQuestsComponent>()!.FindAllInChildren<QuestTaskItemComponent>();
        foreach (var card in cards.Where(card => card.isReady).ToArray())
        {
            card.OnClick(); // the second fair is further down
            driver.Run(1);
        }
    }

    private void Turn()
    {
        CustomEventScreen.Open(Number);
        driver.Run(1);
        driver.Click("Spin for free");
        driver.Run(0.5f);
        Assert.True(isTurning);
    }

    private void Refresh()
    {
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }
}
