using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using VL2.Films;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using static Server.Economy.Offers;

namespace Game.Tests.Shop;

/// <summary>Tests for the offers that the server makes to a new player, and how they are shown.</summary>
public sealed class OfferTests : NewcomerTest
{
    public OfferTests()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        OffersManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
    }

    private static OffersListScreen? window => WindowSystem.Find<OffersListScreen>();

    [Fact]
    public void OneOfferADayOpensAutomaticallyExceptAfterDefeat()
    {
        Assert.Null(window); // newcomers are meant to play first
        OffersManager.SetLastBattleWinState(hasWon: false);
        Change(person => person.statistic.total.groups[MatchGroup.All] = new() { games = server.economy.offers.matchesBefore });
        Assert.Null(window);

        OffersManager.SetLastBattleWinState(hasWon: true);
        Change(person => person.statistic.total.groups[MatchGroup.All].games++);
        Assert.NotNull(window);
        driver.Click("Not now");
        driver.Run(1);
        Change(person => person.statistic.total.groups[MatchGroup.All].games++);
        Assert.Null(window);
    }

    /// <summary>The others can still be found at the market. Where the server's owner has closed that for good, there are none.</summary>
    [Theory]
    [InlineData(19, 0, false)]
    [InlineData(20, 0, true)]
    [InlineData(20, int.MaxValue, false)]
    public void OnlyAffordableOffersOpenAutomatically(int gems, int marketOpens, bool opens)
    {
        server.economy.start.Find(FeatureId.Shop)!.matches = marketOpens;
        OffersManager.SetLastBattleWinState(hasWon: true);
        Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = server.economy.offers.matchesBefore };
            person.balance[Currency.Gems] = gems;
            person.offers.open = [new() { id = 50, number = GetNumber(Occasion.NewLand), until = long.MaxValue / 2 }];
        });
        Assert.Equal(opens, window != null);
        Assert.Equal(marketOpens == 0, OffersManager.all.Length > 0);
    }

    /// <summary>The offer appears only after the player has looked at the better piece.</summary>
    [Theory]
    [InlineData("common", false)]
    [InlineData("uncommon", true)]
    public void MergingARarePieceTriggersAnOffer(string rarity, bool isOffered)
    {
        const int Hero = 1, Lunch = 10010;
        Change(person =>
        {
            person.offers.open.Clear();
            (person.gear, person.FindHero(Hero)!.level) = (new() { [Lunch] = 3, [Lunch + 1] = 3 }, 10);
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Gear) };
            person.balance[Currency.Gold] = 1000;
        });
        WindowSystem.Show<HeroInventoryScreen>(screen => screen.OnParametersPass(pictures, Hero));
        driver.Settle();
        driver.Click($"gear/lunch/{rarity}");
        driver.Settle();
        driver.Click(WindowSystem.Current!.FindInChildren<CostButtonComponent>()!);
        driver.Run(2);
        Assert.Null(window);
        driver.Click("OK");
        driver.Settle();
        Assert.Equal(isOffered, window != null);
    }

    [Fact]
    public void HomePageOfferStaysUntilAnotherDotIsClicked()
    {
        OffersManager.SetLastBattleWinState(hasWon: false);
        Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Gear) };
            person.offers.open = Open(Occasion.Weekend, Occasion.NewLand);
        });
        var button = driver.Find("offer 1 of 2").placeOnStage;
        driver.Run(1);
        using var before = driver.Draw(pictures);
        driver.ClickAt(new(button.xMax - 2, button.yMax - 4));
        using var changed = driver.Draw(pictures);
        driver.Move(new(600, 400));
        driver.Run(10);
        using var later = driver.Draw(pictures);
        Assert.Contains("offer 2 of 2", driver.Dump());
        Assert.Null(window);
        var (x, y) = ((int)button.center.x, (int)button.yMin + 30);
        Assert.Contains(changed.GetPixel(x, y), new[] { before.GetPixel(x, y), later.GetPixel(x, y) }); // there is always a poster
    }

    [Theory]
    [InlineData(FeatureId.Season, 1)]
    [InlineData(FeatureId.Gear, 2)]
    public void HomePageShowsNewPlayersOnlyFreeOffers(FeatureId opened, int shown)
    {
        OffersManager.SetLastBattleWinState(hasWon: false);
        Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(opened) };
            person.offers.open = Open(Occasion.NewLand, Occasion.Welcome);
        });
        Assert.Contains($"offer 1 of {shown}", driver.Dump());
        OffersManager.Show(OffersManager.announced[0], "home");
        driver.Run(2);
        Assert.Equal(shown > 1, driver.Dump().Contains("icon/arrow")); // the present leads to no others, either
    }

    [Fact]
    public void ArrowSwitchesBetweenOffers()
    {
        Change(person => person.offers.open = Open(Occasion.Weekend, Occasion.NewLand));
        OffersManager.Show(OffersManager.all[0], "shop");
        foreach (var index in (int[])[0, 1, 0])
        {
            driver.Run(2);
            Assert.Contains(Localization.Get(OfferInfo.Find(OffersManager.all[index])!.description), driver.Dump());
            driver.Click("icon/arrow");
        }
    }

    /// <summary>One of the items is gear. Players without a bag neither see it nor have to buy it.</summary>
    [Theory]
    [InlineData(FeatureId.Gear, new[] { 0, 200, 400, 20 })]
    [InlineData(FeatureId.Shop, new[] { 0, 200, 20 })]
    public void OfferChainContinuesUntilAllStepsAreBought(FeatureId opened, int[] prices)
    {
        Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(opened) };
            person.balance = new() { [Currency.Gold] = 600, [Currency.Gems] = 500 };
            person.offers.open = [new() { id = 50, number = GetNumber(Occasion.Weekend), until = long.MaxValue / 2, isSeen = true }];
        });
        OffersManager.Show(OffersManager.all.Single(), "home");
        foreach (var price in prices)
        {
            driver.Run(1);
            Assert.Equal(prices.Contains(400), driver.Dump().Contains("chest/toolbox"));
            Assert.Equal(price, buy.cost.Sum(part => part.currency.count));
            Buy();
        }
        Assert.Null(window);
        Assert.Empty(OffersManager.all);
    }

    /// <summary>The film starts automatically only once, whatever else is waiting in the menu. It can be watched again from the offer.</summary>
    [Fact]
    public void FilmOfOfferPlaysOnceBeforeOfferOpens()
    {
        Change(person => person.offers.open = Open(Occasion.Return));
        OffersManager.Show(OffersManager.all.Single(), "home");
        driver.Run(1);
        Assert.Null(window);
        SkipFilm();
        Assert.NotNull(window);
        driver.Click("icon/replay");
        driver.Run(1);
        SkipFilm();
        driver.Click("Not now");
        driver.Run(1);
        OffersManager.Show(OffersManager.all.Single(), "home");
        driver.Run(1);
        Assert.Same(window, WindowSystem.Current);
    }

    /// <summary>Spare parts are for gear, which is useless without a bag.</summary>
    [Theory]
    [InlineData(FeatureId.Shop, new[] { "Trunk", "Souls", "Gold" }, false)]
    [InlineData(FeatureId.Gear, new[] { "Trunk", "Souls", "Gold", "Spare parts" }, true)]
    public void GearIsOfferedOnlyAfterGearUnlocks(FeatureId opened, string[] offered, bool sellsGear)
    {
        Change(person => person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(opened) });
        var weekly = OffersManager.all.Single(offer => offer.data.clientId == GetNumber(Occasion.Weekly));
        Assert.Equal(offered, OffersManager.FindItems(weekly).Select(item => GameResourcesManager.Get(item.product.content![0]).GetTitle()));
        Assert.Equal(sellsGear, ShopSection.all.SelectMany(section => section.GetProducts())
            .Any(product => product.content.Any(thing => GameResourcesManager.Get(thing).GetTitle() == "Toolbox")));
    }

    [Fact]
    public void FirstChoiceOfOfferIsSelectedByDefault()
    {
        Change(person => person.balance = new() { [Currency.Gold] = 0, [Currency.Gems] = 80 });
        OffersManager.Show(OffersManager.all.Single(offer => offer.data.clientId == GetNumber(Occasion.Weekly)), "shop");
        driver.Run(1);
        Assert.True(choices[0].isSelected);
        foreach (var (press, chosen) in new[] { (1, 1), (1, -1), (2, 2) })
        {
            driver.ClickAt(choices[press].placeOnStage.center);
            driver.Run(0.5f);
            Assert.Equal((chosen, chosen >= 0), (Array.FindIndex(choices, choice => choice.isSelected), buy.interactable));
        }
        Buy();
        Assert.Equal((600, 60), (player.resources.gold, player.resources.gems));
    }

    /// <summary>Offers that the player can't pay or has already seen aren't shown.</summary>
    [Fact]
    public void PurchaseLeadsToNextUnseenAffordableOffer()
    {
        Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Season) };
            person.balance = new() { [Currency.Gold] = 100, [Currency.Gems] = 0 };
            person.offers.open =
            [
                new() { id = 50, number = GetNumber(Occasion.Welcome), until = long.MaxValue, isSeen = true },
                new() { id = 51, number = GetNumber(Occasion.NewLand), until = long.MaxValue / 2 },
                new() { id = 52, number = GetNumber(Occasion.Weekend), until = long.MaxValue / 2 },
                new() { id = 53, number = GetNumber(Occasion.Daily), until = long.MaxValue / 2, isSeen = true },
            ];
            person.today.offersSeen = 1; // no other offer opens by itself today
        });
        OffersManager.Show(OffersManager.all.Single(offer => offer.data.clientId == GetNumber(Occasion.Daily)), "shop");
        driver.Run(1);
        Buy();
        Assert.NotNull(window);
        Assert.Contains("Four for the weekend", driver.Dump());
    }

    /// <summary>The offer's own button for leaving it needs no confirmation, and unsold offers stay available.</summary>
    [Fact]
    public void ClosingAOneTimeOfferNeedsAConfirmation()
    {
        OffersManager.Show(OffersManager.all.Single(offer => offer.data.clientId == GetNumber(Occasion.Welcome)), "home");
        driver.Run(1);
        foreach (var (answer, stays) in new[] { ("Look again", true), ("Not now", false) })
        {
            driver.ClickAt(new(5, 5));
            driver.Run(0.4f);
            driver.ClickAt(new(5, 5)); // a double click doesn't answer the question
            driver.Settle();
            Assert.Contains("It waits at the market", driver.Dump());
            driver.Click(answer);
            driver.Settle();
            Assert.Equal(stays, window != null);
        }
        OffersManager.Show(OffersManager.all.Single(offer => offer.data.clientId == GetNumber(Occasion.Welcome)), "home");
        driver.Run(1);
        driver.Click("Not now");
        driver.Settle();
        Assert.Null(window);
    }

    /// <summary>If too many items are selected, the first one is deselected.</summary>
    [Fact]
    public void AnOfferWithChoicesNeedsAllOfThem()
    {
        Change(person =>
        {
            person.balance = new() { [Currency.Gold] = 0, [Currency.Gems] = 80 };
            person.offers.open = Open(Occasion.NewLand);
        });
        OffersManager.Show(OffersManager.all.Single(), "home");
        driver.Run(1);
        foreach (var (press, chosen) in new (int, int[])[] { (2, [1, 2]), (2, [1]), (2, [1, 2]) })
        {
            driver.ClickAt(choices[press].placeOnStage.center);
            driver.Run(0.5f);
            Assert.Equal(chosen, choices.Index().Where(choice => choice.Item.isSelected).Select(choice => choice.Index));
            Assert.Equal(chosen.Length == 2, buy.interactable);
        }
        Buy();
        Assert.Null(window);
        Assert.Equal((300, 60), (player.resources.gold, player.resources.gems));
    }

    /// <summary>The owner of a server can let players choose from any number of things.</summary>
    [Fact]
    public void ManyChoicesOfAnOfferAreAsWideAsFew()
    {
        var step = Array.Find(server.economy.offers.all, line => line.occasion == Occasion.NewLand)!.steps[0];
        var widths = new List<float>();
        foreach (var _ in new int[2])
        {
            Change(person => person.offers.open = Open(Occasion.NewLand));
            OffersManager.Show(OffersManager.all.Single(), "home");
            driver.Run(1);
            widths.Add(choices.Min(choice => choice.size.x));
            driver.Click("Not now");
            driver.Run(1);
            step.rewards = [.. step.rewards, .. step.rewards, .. step.rewards];
        }
        Assert.True(widths[1] >= widths[0], string.Join(' ', widths));
    }

    /// <summary>A player who lacks gold sees the price once, and then chooses the other items.</summary>
    [Fact]
    public void AnOfferIsBoughtOnlyAfterTheChoice()
    {
        Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Gear) };
            person.balance = new() { [Currency.Gold] = 0, [Currency.Gems] = 80 };
            person.offers.open = [.. Open(Occasion.NewLand), new() { id = 60, number = GetNumber(Occasion.Weekend), until = long.MaxValue / 2 }];
            person.today.offersSeen = 1;
        });
        PurchasesManager.ShowPopup(new CostResources(gold: 300, gems: 0).ToCostArray(), _ => { });
        driver.Settle();
        driver.Click(Assert.Single(WindowSystem.Current!.FindAllInChildren<CostButtonComponent>(),
            button => new CostResources(button.cost).gems == 20));
        driver.Settle();
        Assert.Equal(80, player.resources.gems);
        driver.ClickAt(choices[0].placeOnStage.center); // deselects the chest
        driver.Run(0.5f);
        driver.ClickAt(choices[2].placeOnStage.center);
        driver.Run(0.5f);
        Buy();
        Assert.Equal((300, 60), (player.resources.gold, player.resources.gems));
        Assert.Contains("Go on", driver.Dump());
        Assert.Null(window); // another offer would be in the way
    }

    private static CostButtonComponent buy => window!.FindAllInChildren<CostButtonComponent>().Single();

    private static ConstructorOfferItemComponent[] choices => [.. window!.FindAllInChildren<ConstructorOfferItemComponent>()];

    /// <summary>Creates offers that never expire and that the player has already seen.</summary>
    private static List<OpenOffer> Open(params Occasion[] occasions) => [.. occasions.Select((occasion, index)
        => new OpenOffer { id = 50 + index, number = GetNumber(occasion), until = long.MaxValue / 2, isSeen = true })];

    private static int GetNumber(Occasion occasion) => Array.Find(EconomyReader.Load().offers.all, line => line.occasion == occasion)!.number;

    private void SkipFilm()
    {
        Assert.IsType<FullscreenVideoScreen>(WindowSystem.Current);
        driver.ClickAt(new(300, 300)); // shows the button for skipping
        driver.Run(0.5f);
        driver.Click("Skip");
        driver.Run(1);
    }

    /// <summary>Buys the offer, and looks at everything in it.</summary>
    private void Buy()
    {
        driver.ClickAt(buy.placeOnStage.center);
        driver.Run(1);
        for (var i = 0; i < 20 && WindowSystem.IsOpen<OpenChestScreen>(); i++)
        {
            if (driver.Dump().Contains("Take it")) driver.Click("Take it");
            else driver.ClickAt(new(200, 200));
            driver.Run(1);
        }
        driver.Run(2);
    }

    private void Change(Action<Person> change)
    {
        server.Change(player.serverUserId, change);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
