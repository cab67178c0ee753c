using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.Rewards;

/// <summary>The player lacks something, with the real game server.</summary>
public sealed class FinderTests : NewcomerTest
{
    private const int Marshal = 1, ForcedMarch = 1;

    /// <summary>Turns off the lessons about pages.</summary>
    public FinderTests() => Onboarding.isWanted = false;

    /// <summary>The player doesn't have to leave the page on which something was missing.</summary>
    [Theory]
    [InlineData("To level 2")]
    [InlineData("Improve")]
    public void MissingGoldCanBeBoughtWithoutLeavingThePage(string pressed)
    {
        Give(person =>
            (person.heroes[0].souls, person.cards.Find(card => card.clientId == ForcedMarch)!.copies, person.balance[Currency.Gold],
                person.balance[Currency.Gems])
            = (10, 5, 10, 19)); // one less than an offer costs
        if (pressed == "Improve") WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, Marshal, 0));
        else WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, Marshal));
        driver.Settle();
        var page = WindowSystem.Current;
        driver.Click(pressed);
        driver.Settle();
        Assert.Contains("Exactly: ", driver.Dump());
        var button = FindPrice(price => price.gems > 0);
        var price = new CostResources(button.cost).gems;
        driver.Click(button);
        driver.Run(1);
        Assert.Equal(19 - price, player.resources.gems);
        Assert.InRange(player.resources.gold, 25, 60);
        driver.Click("Go on");
        driver.Run(3);
        Assert.Equal(0, player.resources.gold);
        Assert.Same(page, WindowSystem.Current);
    }

    [Fact]
    public void StatisticsReportOnlyConfirmedPurchases()
    {
        using var log = new CapturedLog();
        Give(person => person.balance[Currency.Gems] = 500);
        PurchasesManager.ShowPopup(new CostResources(gold: 3000, gems: 0).ToCostArray(), _ => { });
        foreach (var answer in (string[])["Cancel", "Buy it"])
        {
            driver.Settle();
            Assert.DoesNotContain(log.texts, text => text.Contains("finder_resources_window_buy"));
            driver.Click(FindPrice(price => price.gems > 0));
            driver.Settle();
            driver.Click(answer);
        }
        driver.Run(3);
        Assert.Single(log.texts, text => text.Contains("finder_resources_window_buy product=Exchange"));
    }

    [Fact]
    public void MissingGemsForChestCanBeBoughtWithGold()
    {
        Give(person => (person.balance[Currency.Gold], person.balance[Currency.Gems]) = (4100, 0));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HomeScreen.current!.OpenShop(MarketSection.Chests);
        driver.Settle();
        driver.Click(FindPrice(price => price.gems == 25));
        driver.Settle();
        driver.Click(FindPrice(price => price.gold == 4000));
        driver.Settle();
        driver.Click("Buy it");
        driver.Run(1);
        Assert.Equal((100, 50), (player.resources.gold, player.resources.gems));
        driver.Click("Go on");
        driver.Run(1);
        Assert.InRange(player.resources.gems, 25, 49); // the chest can contain some
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
    }

    /// <summary>Unclaimed rewards can be claimed directly.</summary>
    [Fact]
    public void UnclaimedRewardsAreOfferedBeforePurchases()
    {
        Give(person => (person.balance[Currency.Gold], person.balance[Currency.Gems], person.chests) = (0, 20, [ChestKind.Trunk]));
        PurchasesManager.ShowPopup(new CostResources(gold: 100, gems: 0).ToCostArray(), _ => { });
        driver.Settle();
        string[] ways = ["A present from the market stall: 30", "among your quests: 30", "A chest of yours is still closed", "Battles fill",
            "Exactly: 100", "Pack: 250"];
        var places = ways.Select(way => driver.Dump().IndexOf(way, StringComparison.Ordinal)).ToArray();
        Assert.DoesNotContain(-1, places);
        Assert.Equal(places.Order(), places);
        driver.Click("Take it");
        driver.Run(1);
        Assert.Equal(30, player.resources.gold);
        Assert.Contains("Exactly: 70", driver.Dump());
    }

    /// <summary>A player who buys the pass for a reward on its road wants exactly that reward.</summary>
    [Fact]
    public void BuyingSeasonPassAlsoClaimsMissingGold()
    {
        var pass = server.economy.seasonPass;
        var steps = pass.levels.Index().First(level => level.Item.pass.CountOf<Gold>() > 0).Index + 1;
        server.economy.start.Find(FeatureId.Season)!.matches = 0;
        Give(person => (person.balance[Currency.Gold], person.balance[Currency.Gems], person.season.passPoints, person.season.freeTaken)
            = (0, 200, steps * pass.levelPoints, [.. Enumerable.Range(0, steps)]));
        SeasonPassManager.RequestData();
        driver.Run(1);
        PurchasesManager.ShowPopup(new CostResources(gold: 5000, gems: 0).ToCostArray(), _ => { });
        driver.Settle();
        FindPrice(price => price.gems == 120).OnClick(); // may be further down than the others
        driver.Settle();
        driver.Click("Buy it");
        for (var i = 0; i < 10 && player.resources.gold == 0; i++)
        {
            driver.Run(1);
            if (WindowSystem.Find<OpenChestScreen>() is { } reveal) reveal.Hide();
        }
        Assert.True(player.season.hasPass);
        Assert.True(player.resources.gold > 0, driver.Dump());
    }

    /// <summary>This also holds if several things are missing, or if two passes of one hero would give them.</summary>
    [Fact]
    public void FinderListsEachPassOnce()
    {
        server.economy.start.Find(FeatureId.Season)!.matches = 0;
        Give(person => (person.balance[Currency.Gold], person.balance[Currency.Gems], person.season.passPoints, person.heroes[0].roadPoints)
            = (0, 500, 1000, 600));
        SeasonPassManager.RequestData();
        driver.Run(1);
        CostTO[] price = [new() { souls = new() { heroId = Marshal, count = 1000 } }, .. new CostResources(gold: 5000, gems: 0).ToCostArray()];
        PurchasesManager.ShowPopup(price, _ => { });
        driver.Settle();
        foreach (var pass in (string[])["Season pass, at once", "Marshal's rank pass, at once"])
            Assert.Equal(1, driver.Dump().Split(pass).Length - 1);
    }

    /// <summary>Paying with something that the same price needs would only make that run out.</summary>
    [Theory]
    [InlineData(30, 5, true)]
    [InlineData(30, 28, false)]
    [InlineData(2, 0, false)]
    public void ExchangeIsOfferedOnlyIfEnoughGemsRemain(int gems, int neededGems, bool isSold)
    {
        Give(person => (person.balance[Currency.Gold], person.balance[Currency.Gems]) = (0, gems));
        PurchasesManager.ShowPopup(new CostResources(gold: 100, gems: neededGems).ToCostArray(), _ => { });
        driver.Settle();
        Assert.Equal(isSold, driver.Dump().Contains("Exactly: "));
    }

    /// <summary>A hero's portrait would promise souls of that hero, but they are random.</summary>
    [Fact]
    public void RandomSoulsShowNoPortrait()
    {
        Give(_ => { });
        PurchasesManager.ShowPopup([new() { souls = new() { heroId = Marshal, count = 100 } }], _ => { });
        driver.Settle();
        Assert.Matches("image icon/soul\n *text \"[^\"]*: 0\\s", driver.Dump());
        Assert.DoesNotMatch("image hero/marshal\n *text \"[^\"]*: 0\\s", driver.Dump());
    }

    [Fact]
    public void AChestThatIsSoldTellsWhatCanBeInIt()
    {
        Give(_ => { });
        PurchasesManager.ShowPopup(new CostResources(gold: 3000, gems: 0).ToCostArray(), _ => { });
        driver.Settle();
        WindowSystem.Current!.FindAllInChildren<ButtonComponent>().First(button => button.icon.picture == "chest/satchel").OnClick();
        driver.Settle();
        Assert.Contains("\"Satchel\"", driver.Dump());
    }

    /// <summary>Two identical lines would look like a mistake.</summary>
    [Fact]
    public void IdenticalFreeGiftsAreOfferedOneAtATime()
    {
        Give(_ => { });
        PurchasesManager.ShowPopup([new() { souls = new() { heroId = Marshal, count = 100 } }], _ => { });
        foreach (var count in (int[])[1, 1, 0])
        {
            driver.Settle();
            Assert.Equal(count, driver.Dump().Split("A present from the market stall").Length - 1);
            if (count == 0) break;
            driver.Click("Free");
            driver.Run(3);
            WindowSystem.Find<OpenChestScreen>()?.Hide();
        }
    }

    /// <summary>If the player could buy the gold that pays for gems with gems, they would have fewer gems than before.</summary>
    [Fact]
    public void ACurrencyIsNeverBoughtWithItself()
    {
        Give(person => (person.balance[Currency.Gold], person.balance[Currency.Gems]) = (1500, 600));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HomeScreen.current!.OpenShop(MarketSection.Gems);
        driver.Run(1);
        driver.Click(FindPrice(price => price.gold == 4000));
        driver.Settle();
        Assert.IsType<ResourceFinderScreen>(WindowSystem.Current);
        Assert.DoesNotContain(WindowSystem.Current.FindAllInChildren<CostButtonComponent>(), button => button.isActiveInTree && button.isPaid);
    }

    private static CostButtonComponent FindPrice(Func<CostResources, bool> matches)
        => WindowSystem.Current!.FindAllInChildren<CostButtonComponent>().First(button => button.isActiveInTree && matches(new(button.cost)));

    /// <summary>Changes the player's document, with enough matches to know the shop.</summary>
    private void Give(Action<Person> change)
    {
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Shop) };
            change(person);
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
