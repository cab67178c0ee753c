using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Campaign;
using VL2.Films;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace Game.Tests.Shop;

public sealed class MerchantTests : NewcomerTest
{
    public MerchantTests()
    {
        server.Change(player.serverUserId, person =>
        {
            person.balance = new() { [Currency.Gold] = 10_000, [Currency.Gems] = 1000 };
            person.statistic.total.groups[MatchGroup.All] = new() { games = 50 };
        });
        while (!player.shop.GetProducts(MarketSection.Merchant).Any())
        {
            Assert.True(server.ahead.TotalDays < 8, "He has never come");
            PassDay();
        }
    }

    [Fact]
    public void MerchantSellsAllGoodsAndScreenClosesWhenHeLeaves()
    {
        var screen = WindowSystem.Show<MerchantScreen>()!;
        driver.Settle();
        for (var left = 3; left > 0; left--)
        {
            var buttons = screen.FindAllInChildren<CostButtonComponent>().Where(button => button.isActiveInTree).ToArray();
            Assert.Equal(left, buttons.Length);
            driver.Click(buttons[0]);
            driver.Run(1);
            if (WindowSystem.Current != screen && driver.Dump().Contains("\"Buy it\"")) driver.Click("Buy it"); // high prices need a confirmation
            driver.Run(1);
            while (WindowSystem.Find<OpenChestScreen>() is { } reveal)
            {
                reveal.Hide();
                driver.Run(1);
            }
            Assert.Contains(left > 1 ? "A good choice" : "That's all", driver.Dump());
        }
        PassDay();
        PassDay();
        Assert.False(screen.isOnScreen);
    }

    /// <summary>The campaign's land and the wardrobe use his lower prices, too, even for players who haven't visited the merchant.</summary>
    [Fact]
    public void TheMerchantsPricesCountEverywhere()
    {
        server.Change(player.serverUserId, person =>
        {
            if (person.FindHero(1) == null) person.heroes.Add(new() { clientId = 1 });
            person.merchant.bargains = [3001, 8611];
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Equal(48, new CostResources(new CampaignRewards(CampaignManager.GetCampaignMapInfoGroups().First()).treasurePrice).gems);
        var wardrobe = WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, 1, SkinsType.Buildings))!;
        driver.Settle();
        driver.Click(Stage.Texts.Localization.Get(new ProfileSkin(player.GetHeroItem(1)!, SkinsType.Buildings, 1).info.GetTitle()));
        driver.Settle();
        Assert.Equal([64], wardrobe.FindAllInChildren<CostButtonComponent>().Where(button => button is { isActiveInTree: true, isPaid: true })
            .Select(button => new CostResources(button.cost).gems));
        var look = ShopSection.all.First(section => section.place == MarketSection.Skins).GetProducts().First(product => product.oldPrice.Length > 0);
        Assert.Equal(64, new CostResources(look.price).gems);
    }

    /// <summary>The server doesn't sell for a price that has expired.</summary>
    [Fact]
    public void TheMerchantsPricesEndEverywhereWhenHeLeaves()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        server.Change(player.serverUserId, person =>
        {
            foreach (var map in campaign.maps[..2]) person.campaign.stars[map.mapInfo!.mapId] = 4;
            person.merchant.bargains = [3001];
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        WindowSystem.Find<FullscreenVideoScreen>()?.HideAtOnce();
        driver.Settle();
        driver.Click("Dig up treasure");
        driver.Settle();
        Assert.Equal(48, FindPrice());
        PassDay();
        PassDay();
        Assert.Equal(60, FindPrice());

        int FindPrice() => new CostResources(WindowSystem.Current!.FindInChildren<CostButtonComponent>(_ => true)!.cost).gems;
    }

    /// <summary>Where the cart isn't visible, the bush beside the hero takes its place.</summary>
    [Fact]
    public void MerchantCartIsHiddenWithoutRoom()
    {
        var screen = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        var cart = screen.FindInChildren<MerchantCartComponent>()!;
        Assert.True(cart.isSeen);
        driver.Resize(1280, 720, 1.6f);
        driver.Settle();
        Assert.False(cart.isSeen);
    }

    /// <summary>Also on a server that opens the market late.</summary>
    [Fact]
    public void MerchantCartIsHiddenUntilShopUnlocks()
    {
        var screen = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        var market = server.economy.start.Find(FeatureId.Shop)!.matches = 60;
        foreach (var battles in new[] { market - 1, market })
        {
            server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles });
            player.Refresh(ProfileRequestMask.Full);
            driver.Run(1);
            Assert.Equal((battles, battles == market), (battles, screen.FindInChildren<MerchantCartComponent>()!.isSeen));
        }
    }

    private void PassDay()
    {
        server.ahead += TimeSpan.FromDays(1);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
