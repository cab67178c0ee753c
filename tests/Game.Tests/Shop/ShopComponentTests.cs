using Game.Tests.Online;
using KX;
using KX.Engine;
using Server.People;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.Tutorials;
using VL2.UI;

namespace Game.Tests.Shop;

/// <summary>Tests for the market, with the real server.</summary>
public sealed class ShopComponentTests : NewcomerTest
{
    public ShopComponentTests()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
    }

    private static ShopComponent shop => WindowSystem.Find<MainScreen>()!.Get<ShopComponent>()!;

    private static ButtonComponent tab => shop.FindAllInChildren<ButtonComponent>().Single(tab => tab.isActiveInTree && tab.kind == ButtonKind.Card);

    /// <summary>Products at a place without a section would be invisible.</summary>
    [Fact]
    public void EachMarketSectionHasShopSectionAndIcon()
    {
        Assert.Equal(Enum.GetValues<MarketSection>().Except([MarketSection.None]), ShopSection.all.Select(section => section.place));
        Assert.All(ShopSection.all, section => Assert.True(File.Exists(ContentFolder.Of($"pictures/{section.icon}.svg")), $"{section.icon}"));
    }

    /// <summary>After the sign-in, the news that the market is open comes first, and right after it the free products.</summary>
    [Fact]
    public void ShopTabCounterFollowsLastOfQuickChanges()
    {
        driver.Run(1);
        Change(person => person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Gear) });
        var first = new ShopTabCounter().Count;
        Change(person => person.balance[Currency.SpareParts] = 20);
        driver.Run(1);
        Assert.Contains($"button \"Market\" ({first + 1})", driver.Dump());

        void Change(Action<Person> change)
        {
            server.Change(player.serverUserId, change);
            player.Refresh(ProfileRequestMask.Full);
            driver.Run(0.1f);
        }
    }

    /// <summary>A claimed product stays in its place, and the page doesn't scroll.</summary>
    [Fact]
    public void FreeProductsAreCountedUntilClaimedAndReturnTheNextDay()
    {
        Open();
        var counter = new ShopTabCounter();
        var first = shop.FindInChildren<ProductComponent>()!;
        var free = counter.Count;
        driver.Click("Free");
        driver.Run(3);
        Assert.Equal(free - 1, counter.Count);
        Assert.Same(first, shop.FindInChildren<ProductComponent>());
        Assert.Contains($"\"In {TimeText.Write(player.shop.GetSeconds(MarketSection.Today))}\"", driver.Dump());
        Assert.Contains("A fine choice!", driver.Dump());

        server.ahead = TimeSpan.FromSeconds(player.shop.data.validSec - 2);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(6); // the new day begins while the page is open
        Assert.Equal(free, counter.Count);
        Assert.Contains("A new day", driver.Dump());
    }

    /// <summary>With keys or a gamepad the selection stays on the claimed product, and the next press buys nothing.</summary>
    [Fact]
    public void TheSelectionStaysOnAClaimedProduct()
    {
        Open(person => person.balance[Currency.Gems] = 90);
        driver.Key(Stage.Input.Key.Tab);
        WindowInput.Select(driver.Find("Free"));
        var product = WindowInput.Selected!.FindInParents<ProductComponent>();
        driver.Key(Stage.Input.Key.Enter);
        driver.Run(3);
        Assert.Same(product, WindowInput.Selected?.FindInParents<ProductComponent>());
        for (var i = 0; i < 3; i++) driver.Key(Stage.Input.Key.Enter);
        driver.Run(1);
        Assert.Equal(90, player.resources.gems);
    }

    /// <summary>A press on a product that returns shows how long that takes. For gems it is available at once, but only once a day.</summary>
    [Fact]
    public void AWaitingProductCanBeHadEarlierForGems()
    {
        Open(person =>
        {
            (person.balance[Currency.Gems], person.returningTaken) = (5, new() { [900] = player.nowTs });
            person.today.freeUses[(int)FreeUse.Wait] = 1;
        });
        PressWait();
        driver.Settle();
        Assert.Contains("Ready in 2:59:", driver.Dump());
        driver.Click("Have it now");
        driver.Run(2);
        Assert.False(WindowSystem.IsOpen<WaitScreen>());
        Assert.Equal(4, player.resources.gems);
        PressWait();
        driver.Settle();
        Assert.DoesNotContain("Have it now", driver.Dump());
        driver.Click("Close");
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<WaitScreen>());
    }

    /// <summary>The window stays open as long as there is a waiting time, and the button that costs gems doesn't move under the pointer.</summary>
    [Theory]
    [InlineData(900, false)]
    [InlineData(901, true)]
    public void OnceADayAWaitIsShortenedForFree(int product, bool waits)
    {
        Open(person => (person.balance[Currency.Gems], person.returningTaken) = (5, new() { [product] = player.nowTs }));
        PressWait();
        driver.Settle();
        Assert.Equal(waits, driver.Dump().Contains("Have it now", StringComparison.Ordinal)); // what is free isn't for sale
        var bounds = driver.Find(waits ? "Free once a day: 3\u00a0h sooner" : "Free once a day: take it now").placeOnStage;
        for (var i = 0; i < 2; i++)
        {
            driver.ClickAt(new(bounds.center.x, bounds.yMax - 5));
            driver.Run(3);
        }
        Assert.Equal(waits, driver.Dump().Contains("Ready in 2:59:", StringComparison.Ordinal));
        Assert.Equal(waits, WindowSystem.IsOpen<WaitScreen>());
        Assert.Equal(5, player.resources.gems);
    }

    /// <summary>The counter shows the highest number of draws that the spare parts can pay for at once.</summary>
    [Theory]
    [InlineData(5, FeatureId.Gear, 0)]
    [InlineData(15, FeatureId.Gear, 1)]
    [InlineData(95, FeatureId.Gear, 10)]
    [InlineData(95, FeatureId.Shop, 0)] // without a bag
    public void ShopCountsGearThatSparePartsCanPay(int parts, FeatureId opened, int pieces)
    {
        Open(person =>
        {
            person.balance[Currency.SpareParts] = parts;
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(opened) };
        });
        var counted = ShopSection.all.Single(section => section.place == MarketSection.Gear).GetProducts().Where(product => product.isReady);
        Assert.Equal(pieces, counted.Sum(product => CraftManager.GetGiftValue(product.content[0])));
    }

    [Fact]
    public void SparePartsCounterAppearsOnlyInGearSection()
    {
        Open(person => person.balance[Currency.SpareParts] = 37);
        foreach (var (section, isCounted) in new[] { (MarketSection.Gear, true), (MarketSection.Gems, false) })
        {
            shop.Lead(section);
            driver.Run(1);
            Assert.Equal(isCounted, driver.Dump().Contains("\"37\""));
        }
    }

    [Fact]
    public void ShopTabsScrollToSectionAndFollowScrolling()
    {
        Open();
        Assert.Equal("Today", tab.label.text);
        driver.Click("Gems");
        driver.Settle();
        Assert.Equal("Gems", tab.label.text);
        driver.Run(1);
        Assert.True(shop.placeOnStage.Contains(driver.Find("4,000").placeOnStage.center));
        driver.Scroll("4,000", 60);
        driver.Run(1);
        Assert.Equal("Today", tab.label.text);
        WindowInput.Select(driver.Find("Free"));
        for (var step = 0; step < 12; step++) driver.PressPad(PadButton.Right);
        driver.Run(1);
        Assert.NotEqual("Today", tab.label.text);
        Assert.True(shop.placeOnStage.Contains(WindowInput.Selected!.placeOnStage.center));
    }

    /// <summary>With a smaller stall, the roofs behind it would be visible above its awning, or the notice would cover a tab or the gold.</summary>
    [Fact]
    public void ShopCoversBackgroundAndLeavesRoomForNotice()
    {
        Open();
        driver.Run(1);
        var (screen, goods) = (WindowSystem.Find<MainScreen>()!, driver.Find("Free").FindInParents<ScrollComponent>()!.placeOnStage);
        Assert.Equal(1, screen.FindInChildren<PageComponent>()!.coveredAreas.GetCoveredShare(goods));
        var corner = screen.FindPlaceForNotice(new(340, 95))!.Value;
        var notice = new Rect(corner.x, corner.y, 340, 95);
        Assert.False(notice.Overlaps(tab.placeOnStage));
        Assert.False(notice.Overlaps(screen.FindInChildren<ResourcesPanelModule>()!.placeOnStage));
        Assert.False(notice.Overlaps(driver.Find("Home").placeOnStage));
    }

    /// <summary>When the player returns, the last selected product is selected again, and counts as seen.</summary>
    [Fact]
    public void SelectingVisibleProductDoesntScroll()
    {
        Open();
        driver.Click("Gems");
        driver.Run(2);
        var strip = driver.Find("4,000").FindInParents<ScrollComponent>()!;
        var first = strip.FindAllInChildren<CostButtonComponent>().First(button => strip.placeOnStage.Contains(button.placeOnStage.position));
        var start = first.placeOnStage.x;
        WindowInput.Select(first);
        driver.Run(1);
        Assert.Equal(start, first.placeOnStage.x, 0.1f);
    }

    /// <summary>With a second hero there are cards for sale, which come before the gems.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NewProductsDontMoveTheVisibleOnes(bool hasScrolled)
    {
        Open();
        driver.Click("Gems");
        driver.Run(2);
        if (hasScrolled) driver.Scroll("4,000", -0.5f);
        driver.Run(2);
        var (gems, bounds) = (driver.Find("4,000"), driver.Find("4,000").placeOnStage);
        server.Change(player.serverUserId, person => person.heroes.Add(new() { clientId = 2 }));
        player.Refresh(ProfileRequestMask.Full);
        for (var i = 0; i < 30; i++)
        {
            driver.Run();
            Assert.Equal(bounds.x,
                shop.FindAllInChildren<TextComponent>().Single(text => text.isActiveInTree && text.text == "4,000").placeOnStage.x, 1f);
        }
        Assert.Contains("\"Cards\"", driver.Dump());
        Assert.Equal("Gems", tab.label.text);
    }

    /// <summary>Before players pay for a hero, they are told that the hero also joins for free later.</summary>
    [Fact]
    public void HeroesAtTheMarketLeadToTheirPages()
    {
        Open();
        shop.Lead(MarketSection.Heroes);
        driver.Run(1);
        driver.Click(shop.FindAllInChildren<CostButtonComponent>().First(price => price.goods is [{ hero: not null }]));
        driver.Settle();
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
        Assert.Contains("Joins you at player level", driver.Dump());
    }

    /// <summary>The section with heroes is the last one, and disappears when all have joined.</summary>
    [Fact]
    public void TheMarketStaysOpenAfterTheLastHeroIsBought()
    {
        Open();
        shop.Lead(MarketSection.Heroes);
        driver.Run(1);
        var missing = player.heroes.Where(hero => !hero.CanPlay()).Select(hero => hero.heroId).ToArray();
        server.Change(player.serverUserId, person => person.heroes.AddRange(missing.Select(hero => new OwnedHero { clientId = hero })));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.NotEqual("Heroes", tab.label.text);
    }

    /// <summary>Copies that no card needs aren't sold.</summary>
    [Fact]
    public void CardWithEnoughCopiesIsNotSold()
    {
        Open(person =>
        {
            person.today.cards = [1];
            person.heroes.Add(new() { clientId = 2 });
            person.cards[0].copies = 10_000;
        });
        var section = ShopSection.all.Single(section => section.place == MarketSection.Cards);
        Assert.True(section.GetProducts().First().isSold);
        server.Change(player.serverUserId, person => person.cards[0].copies = 0);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.False(section.GetProducts().First().isSold);
    }

    [Fact]
    public void LockedShopExplainsHowToUnlockIt()
    {
        HomeScreen.current!.OpenShop();
        driver.Settle();
        Assert.IsType<BeforeCampaignShopLockScreen>(WindowSystem.Current);
        driver.Click("OK");
        driver.Settle();
        Assert.Equal(HomeScreen.Play, Assert.IsType<MainScreen>(WindowSystem.Current).menu.selectedIndex);
    }

    /// <summary>
    /// The button at the end of a chest covers the price of another one, and keys continue at the price that was pressed last. Players who are slow
    /// enough to have seen this are asked first, and the next press at the same place declines.
    /// </summary>
    [Theory]
    [InlineData(InputDevice.Mouse, 0.6f)]
    [InlineData(InputDevice.Mouse, 2)]
    [InlineData(InputDevice.Keyboard, 1)]
    [InlineData(InputDevice.Gamepad, 2)]
    public void ExtraPressesAfterAChestBuyNothing(InputDevice device, float pause)
    {
        Open(person => person.balance[Currency.Gems] = 90);
        shop.Lead(MarketSection.Chests);
        driver.Run(1);
        driver.Click(shop.FindAllInChildren<CostButtonComponent>().First(price => price.cost is [{ currency.count: 10 }]));
        driver.WaitUntil(WindowSystem.IsOpen<OpenChestScreen>);
        for (var more = 5; more > 0; more -= WindowSystem.IsOpen<OpenChestScreen>() ? 0 : 1) Press();
        Assert.Equal(80, player.resources.gems);

        void Press()
        {
            if (device == InputDevice.Mouse) driver.ClickAt(new(680, 655));
            else if (device == InputDevice.Gamepad) driver.PressPad(PadButton.South);
            else driver.Key(Stage.Input.Key.Enter);
            driver.Run(pause);
        }
    }

    /// <summary>Presses the remaining time on a button. There is only one.</summary>
    private void PressWait() => driver.Click(shop.FindAllInChildren<CostButtonComponent>()
        .Single(button => button.FindInChildren<CountdownComponent>() is { isActiveInTree: true }));

    private void Open(Action<Person>? change = null)
    {
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Gear) };
            change?.Invoke(person);
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        HomeScreen.current!.OpenShop();
        driver.Settle();
    }
}
