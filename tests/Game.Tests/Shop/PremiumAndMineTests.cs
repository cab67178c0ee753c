/*
 * Drives the real client screens against a test server with simulated clicks and checks the
 * resulting player state and screen text. The constructor prepares the account on the server,
 * copies it to the client with a refresh and opens the main screen, so each test starts there. One
 * test takes the free premium days; the other buys the gold mine, reopens its window and collects
 * a second load a day later.
 */
using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.UI;

namespace Game.Tests.Shop;

/// <summary>Tests for the firefly and the mole, from their first appearance to their rewards, with a player who has a chest and 60 gems.</summary>
public sealed class PremiumAndMineTests : NewcomerTest
{
    public PremiumAndMineTests()
    {
        // Changes here reach only the server's copy. The client learns of them through the refresh
        // below, which has to come before the main screen is shown.
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Gear) };
            person.welcomeTaken = [.. Enumerable.Range(0, server.economy.gifts.welcome.Length)]; // they would be at the market, too
            (person.balance, person.chests) = (new() { [Currency.Gems] = 60, [Currency.Gold] = 0 }, [ChestKind.Trunk]);
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Run(1);
    }

    [Fact]
    public void FirstPremiumDaysAreFreeWhenChestIsWaiting()
    {
        driver.Click("Firefly");
        driver.Settle();
        driver.Click("Free days: 3");
        driver.Run(2);
        Assert.True(player.premium.IsActive());
        // An empty price means free, so no unsold free product may be left once the offer is used.
        Assert.DoesNotContain(player.shop.GetProducts(MarketSection.Premium), product => product.price is [] && !product.isSold);
    }

    [Fact]
    public void MineBoughtInShopDeliversDailyGold()
    {
        HomeScreen.current!.OpenShop(MarketSection.Premium);
        driver.Run(1);
        var mole = HomeScreen.current.FindAllInChildren<ProductComponent>()
            .Single(product => product.FindAllInChildren<TextComponent>().Any(text => text.text == "Gold mine"));
        // Single also fails if the product has more than one price button.
        driver.Click(mole.FindAllInChildren<CostButtonComponent>().Single());
        driver.Settle();
        driver.Click("Open it");
        driver.Settle();
        driver.Click("Buy it");
        driver.Run(2);
        Assert.Equal((0, 200), (player.resources.gems, player.resources.gold));
        Assert.Contains("Next load in", driver.Dump());
        driver.Key(Stage.Input.Key.Escape);
        driver.Settle();
        driver.Click("Show me");
        driver.Settle();
        Assert.Contains("Next load in", driver.Dump());

        // One more active day on the server makes the next load ready. Gold then goes from 200 to
        // 450, so this load brings 250.
        server.Change(player.serverUserId, person => person.activeDays++);
        player.Refresh(ProfileRequestMask.UpdateShop);
        driver.Run(1);
        driver.Click("Take it");
        driver.Run(2);
        Assert.Equal(450, player.resources.gold);
        Assert.DoesNotContain("Take it", driver.Dump());
    }
}
