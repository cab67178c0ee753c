using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace Game.Tests.Shop;

/// <summary>The player buys from the real server, and something changes between looking and pressing.</summary>
public sealed class BuyingTests : NewcomerTest
{
    private const long Satchel = 212, Copy = 1001;

    private readonly List<bool> ends = [];

    /// <summary>Turns off the lessons about pages.</summary>
    public BuyingTests() => Onboarding.isWanted = false;

    [Fact]
    public void RetryAfterLostResponseDoesntPayTwice()
    {
        Change(person => person.balance[Currency.Gems] = 60);
        Offer(Satchel, CraftManager.MakeCargo(GiftType.Chest, 12, 1), new(gold: 0, gems: 10));
        server.losesAnswers = true;
        Press();
        server.losesAnswers = false;
        Assert.Equal([false], ends);
        driver.Click("OK");
        driver.Settle();
        Assert.Equal(50, PressAndOpen());
        Assert.Equal(40, PressAndOpen());
    }

    [Fact]
    public void OpenedChestOffersAnotherOneOfItsKind()
    {
        Change(person => person.balance[Currency.Gems] = 60);
        Offer(Satchel, CraftManager.MakeCargo(GiftType.Chest, 12, 1), new(gold: 0, gems: 10));
        Press();
        for (var presses = 0; presses < 20 && !driver.Dump().Contains("One more"); presses++) PressOn();
        driver.Click("One more: Satchel");
        driver.Run(2);
        Assert.True(WindowSystem.IsOpen<OpenChestScreen>());
        Assert.Equal(40, player.resources.gems);
    }

    /// <summary>Some players look at each item for seconds, and always click the same place. In the end the next chest is for sale there.</summary>
    [Fact]
    public void SlowPressesThroughAChestDontBuyTheNextOne()
    {
        Change(person => person.balance[Currency.Gems] = 60);
        Offer(Satchel, CraftManager.MakeCargo(GiftType.Chest, 12, 1), new(gold: 0, gems: 10));
        Press();
        driver.WaitUntil(WindowSystem.IsOpen<OpenChestScreen>);
        var screen = WindowSystem.Find<OpenChestScreen>()!.placeOnStage;
        for (var presses = 0; presses < 20 && WindowSystem.IsOpen<OpenChestScreen>(); presses++)
        {
            driver.ClickAt(new(screen.xMin + 100, screen.yMax - 50));
            driver.Run(2);
        }
        driver.Run(1);
        Assert.Contains("Buy it", driver.Dump());
        Assert.Equal(50, player.resources.gems);
    }

    /// <summary>Each copy costs 25 coins more than the previous one. No more copies are offered than the next level needs.</summary>
    [Fact]
    public void CardCopiesCanBeBoughtOnDeckPage()
    {
        Change(person => (person.balance[Currency.Gold], person.today.cards, person.cards[0].level) = (2000, [1], 2));
        WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, 1));
        driver.Settle();
        Assert.Contains("\"Forced March\" level 2 on sale", driver.Dump());
        Assert.Contains("At the market. Time left:", driver.Dump());
        driver.Click("Copies: 1");
        driver.Run(2);
        Assert.Equal(1975, player.resources.gold);
        driver.Click("Copies: 4");
        driver.Run(2);
        Assert.Equal((1975 - 350, 5), (player.resources.gold, player.skills.GetSkillById(1)!.cards));
        Change(person => person.cards[0].copies = 100);
        Assert.DoesNotContain("on sale", driver.Dump());
        Assert.DoesNotContain("Copies:", driver.Dump());
    }

    public static TheoryData<string, Action<Person>> surprises => new()
    {
        { "The price has changed", person => person.today.bought[Copy] = 1 },
        { "taken off the stall", person => person.today.cards = [2] },
        { "You have that already", person => person.cards[0].copies = 10_000 },
        { "purse is too light", person => person.balance[Currency.Gold] = 24 },
    };

    /// <summary>What the page shows may have changed on another machine, or because a new day has begun.</summary>
    [Theory]
    [MemberData(nameof(surprises))]
    public void AnOutdatedPageLeadsToNoPurchase(string reason, Action<Person> change)
    {
        Change(person => (person.balance[Currency.Gold], person.today.cards) = (100, [1]));
        Offer(Copy, CraftManager.MakeCargo(GiftType.Card, 1, 1), new(gold: 25, gems: 0));
        var gold = 0;
        server.Change(player.serverUserId, change);
        Press();
        Assert.Contains(reason, driver.Dump());
        server.Change(player.serverUserId, person => gold = person.balance[Currency.Gold]);
        Assert.True(gold is 24 or 100);
        Assert.Equal(gold, player.resources.gold);
        Assert.Equal([false], ends);
    }

    [Fact]
    public void ExpiredDailyGiftDoesntClaimTodaysGift()
    {
        Change(_ => { });
        var yesterday = today;
        Offer(yesterday.id, yesterday.content![0], new(gold: 0, gems: 0));
        server.ahead = TimeSpan.FromDays(1);
        Press();
        Assert.Contains("taken off the stall", driver.Dump());
        Assert.False(today.isSold);
        Assert.NotEqual(yesterday.id, today.id);
    }

    private ProductTO today => player.shop.GetProducts(MarketSection.Today).First();

    private void Change(Action<Person> change)
    {
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Shop) };
            change(person);
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    private void Offer(long id, CargoTO content, CostResources price)
    {
        WindowSystem.Show<ShopWindow>()!.Get<ProductComponent>()!.SetInfo(new([content], price.ToCostArray(),
            button => PurchasesManager.Buy(button, id, ends.Add)));
        driver.Settle();
    }

    private void Press()
    {
        driver.Click(WindowSystem.Find<ShopWindow>()!.FindInChildren<CostButtonComponent>()!);
        driver.Run(1);
    }

    /// <summary>Buys and opens the selected chest, and returns the remaining gems.</summary>
    private int PressAndOpen()
    {
        Press();
        driver.WaitUntil(WindowSystem.IsOpen<OpenChestScreen>);
        for (var presses = 0; presses < 20 && WindowSystem.IsOpen<OpenChestScreen>(); presses++) PressOn();
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
        return player.resources.gems;
    }

    private void PressOn()
    {
        driver.Run(1);
        driver.Key(Stage.Input.Key.Enter);
        driver.Run(1);
    }

    private sealed class ShopWindow : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Root(new ProductComponent().Align(Align.Center));
    }
}
