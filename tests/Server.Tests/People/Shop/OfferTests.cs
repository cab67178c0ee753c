using Server.People;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.OffersTO;
using Occasion = Server.Economy.Offers.Occasion;

namespace Server.Tests.People;

public sealed class OfferTests
{
    private readonly PlayerSimulation simulation = new();

    [Fact]
    public void OfferTimeStartsWhenItIsFirstViewed()
    {
        var hours = Line(Occasion.NewLand).hours;
        simulation.Do(context => context.Offer(Occasion.NewLand));
        simulation.PassDays(5);
        var offer = Find(Occasion.NewLand)!;
        Assert.Equal((false, -1), (offer.activated, offer.sec));
        Look(offer);
        Assert.Equal((true, hours * 3600), (Find(Occasion.NewLand)!.activated, Find(Occasion.NewLand)!.sec));
        simulation.now += hours * 3600_000L - 1;
        Assert.NotNull(Find(Occasion.NewLand));
        simulation.now++;
        Assert.Null(Find(Occasion.NewLand));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.ActivateOffer, new OfferActivateTO { id = offer.id }));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = offer.id }));
    }

    [Fact]
    public void OneTimeOfferStaysUntilItIsBought()
    {
        Look(Find(Occasion.Welcome)!);
        simulation.Change(person => person.offers.open.ForEach(offer => offer.until = simulation.now + 1)); // as in older documents
        simulation.PassDays(1000);
        var offer = Find(Occasion.Welcome)!;
        Assert.Equal((true, -1), (offer.activated, offer.sec));
        Buy(offer);
        simulation.PassDays(1000);
        Assert.Null(Find(Occasion.Welcome));
    }

    [Fact]
    public void OneOfferADayOpensAutomaticallyButNotForNewcomers()
    {
        simulation.PassDays(8); // there is more than one offer
        simulation.Win(simulation.economy.offers.matchesBefore - 1);
        Assert.Empty(FindOpening());
        simulation.Win(1);
        Assert.NotEmpty(FindOpening());
        Assert.DoesNotContain(FindOpening(), offer => offer.activated);
        Look(FindOpening()[0]);
        Assert.Empty(FindOpening());
        simulation.PassDays(1);
        Assert.NotEmpty(FindOpening());

        OfferTO[] FindOpening() => Array.FindAll(simulation.profile.offers!.items!, offer => offer.customData!.Contains("showAuto"));
    }

    /// <summary>Players without a bag skip the gear.</summary>
    [Theory]
    [InlineData(true, new[] { 0, 1, 2, 3 })]
    [InlineData(false, new[] { 0, 1, 3 })]
    public void StepsAreBoughtInTheirOrderAndOnce(bool hasBag, int[] places)
    {
        if (hasBag) Array.Find(simulation.economy.start.features, feature => feature.name == FeatureId.Gear)!.matches = 0;
        simulation.PassDays(5); // a Saturday
        simulation.Change(person => person.balance = new() { [Currency.Gold] = 1000, [Currency.Gems] = 1000 });
        var steps = FindAll(Occasion.Weekend);
        Assert.Equal([true, false, false, false], steps.Select(step => step.purchasable));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = steps[1].id }));
        foreach (var step in places.Select(place => steps[place]))
        {
            Assert.Equal(step.id, Assert.Single(FindAll(Occasion.Weekend), other => other.purchasable).id);
            Buy(step);
            Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = step.id }));
        }
        simulation.PassDays(1);
        Assert.Null(Find(Occasion.Weekend)); // it returns with the next weekend
        simulation.PassDays(6);
        Assert.Equal(steps.Length, FindAll(Occasion.Weekend).Length);
    }

    /// <summary>Saved offers can stand at the gear: of players who reached it before it could be skipped.</summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void OfferSkipsItsGearStepForPlayersWithoutABag(bool hasBag, int next)
    {
        if (hasBag) simulation.economy.start.Find(FeatureId.Gear)!.matches = 0;
        simulation.PassDays(5); // a Saturday
        simulation.Change(person =>
        {
            person.balance = new() { [Currency.Gold] = 1000, [Currency.Gems] = 1000 };
            person.offers.open.Find(offer => offer.number == Line(Occasion.Weekend).number)!.bought = 2;
        });
        Assert.Equal(next, Assert.Single(FindAll(Occasion.Weekend), step => step.purchasable).sequenceIndex);
        Buy(FindAll(Occasion.Weekend)[next]);
        Assert.Equal(!hasBag, Find(Occasion.Weekend) == null);
    }

    [Fact]
    public void WeeklyOfferSellsOnlyOneOfItsChoices()
    {
        simulation.Change(person => person.balance = new() { [Currency.Gems] = 1000 });
        var offer = Find(Occasion.Weekly)!;
        var choices = Array.FindAll(simulation.GetProducts(MarketSection.Offers), product => product.offer == offer.id);
        Assert.Equal((1, 4), (offer.maxIndexesBuyCount, choices.Length));
        Assert.DoesNotContain(choices, choice => choice.oldPrice is [{ currency.count: var usual }] && usual <= choice.price![0].currency.count);
        simulation.player.Do(Calls.Shop.Buy, new BuyFairTO { id = choices[1].id });
        Assert.All(choices, choice => Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = choice.id })));
        Assert.Equal(1000 - choices[1].price![0].currency.count, simulation[Currency.Gems]);
    }

    /// <summary>An older game sends only one of the chosen items. The other one is then the first in the list.</summary>
    [Theory]
    [InlineData(new[] { 2, 1 }, 110)]
    [InlineData(new[] { 2 }, 101)]
    public void OfferCanSellSeveralChoicesForOnePrice(int[] wanted, int gems)
    {
        var step = Line(Occasion.NewLand).steps[0];
        (step.price, step.rewards, step.choices)
            = ([new Gold { count = 9 }], [[new Gems { count = 1 }], [new Gems { count = 10 }], [new Gems { count = 100 }]], 2);
        simulation.Change(person => person.balance = new() { [Currency.Gold] = 10 });
        simulation.Do(context => context.Offer(Occasion.NewLand));
        var offer = Find(Occasion.NewLand)!;
        var choices = Array.FindAll(simulation.GetProducts(MarketSection.Offers), product => product.offer == offer.id);
        Assert.Equal((2, 3), (offer.maxIndexesBuyCount, choices.Length));
        long[] ids = [.. wanted.Select(choice => choices[choice].id)];
        simulation.player.Do(Calls.Shop.Buy, new BuyFairTO { id = ids[0], others = ids[1..] });
        Assert.Equal((1, gems), (simulation[Currency.Gold], simulation[Currency.Gems]));
        Assert.Null(Find(Occasion.NewLand));
    }

    [Fact]
    public void RarePieceTriggersAnOfferOfShardsOfItsRarity()
    {
        simulation.Do(context => context.Offer(Occasion.BetterGear, rarity: HeroInventoryItemRarity.EPIC));
        var product = Assert.Single(simulation.GetProducts(MarketSection.Offers), product => product.offer == Find(Occasion.BetterGear)!.id);
        Assert.Equal((int)HeroInventoryItemRarity.EPIC, Assert.Single(product.content!, thing => thing.artifactShard != null).artifactShard!.rarity);
    }

    [Fact]
    public void HeroLevelOfferGivesSoulsToThatHero()
    {
        simulation.Change(person =>
        {
            person.balance = new() { [Currency.Gold] = 1000 };
            (person.heroes[1].level, person.heroes[1].souls) = (Line(Occasion.HeroLevel).heroLevels - 1, 10);
        });
        Assert.Null(Find(Occasion.HeroLevel));
        simulation.player.Do(Calls.Heroes.LevelUp, new IdTO { id = simulation.profile.heroes![1].clientId });
        var offer = Find(Occasion.HeroLevel)!;
        Buy(offer);
        Assert.Equal([0, 10], simulation.profile.heroes!.Select(hero => hero.souls));
    }

    [Fact]
    public void NobodyIsOfferedSoulsForALevelThatOnlyWaitsForGold()
    {
        simulation.Change(person =>
        {
            person.balance = new() { [Currency.Gold] = 1000 };
            (person.heroes[1].level, person.heroes[1].souls) = (Line(Occasion.HeroLevel).heroLevels - 1, 100);
        });
        simulation.player.Do(Calls.Heroes.LevelUp, new IdTO { id = simulation.profile.heroes![1].clientId });
        Assert.Null(Find(Occasion.HeroLevel));
    }

    /// <summary>An offer contains a hero's look, one for the soldiers, or both for less.</summary>
    [Fact]
    public void OnlyMissingLooksAreOffered()
    {
        var line = Array.Find(simulation.economy.offers.all, line => line.steps[0].together != null)!;
        var hero = simulation.profile.heroes![0].clientId;
        simulation.Change(person =>
        {
            person.balance = new() { [Currency.Gold] = 100_000, [Currency.Gems] = 1000 };
            var own = person.FindHero(hero)!;
            (own.level, own.souls, own.roadPoints) = (line.heroLevels - 1, 1000, 100_000);
        });
        simulation.player.Do(Calls.Heroes.LevelUp, new IdTO { id = hero });
        Assert.Equal([64, 64, 110], GetChoices().Select(choice => choice.price![0].currency.count));
        Assert.Equal([80], GetChoices()[0].oldPrice!.Select(part => part.currency.count)); // as at the market
        simulation.Do(context => context.Grant([new Skin { id = hero, of = GiftType.SkinHeroUnit, look = 1 }]));
        simulation.player.Do(Calls.Shop.Buy, new BuyFairTO { id = Assert.Single(GetChoices()).id });
        Assert.Contains(3, simulation.profile.heroes![0].availableSkinHeroIndexes!);

        ProductTO[] GetChoices()
        {
            var offer = Array.Find(simulation.profile.offers!.items!, offer => offer.clientId == line.number)!;
            return Array.FindAll(simulation.GetProducts(MarketSection.Offers), product => product.offer == offer.id);
        }
    }

    [Fact]
    public void UselessOfferCannotBeBought()
    {
        simulation.Change(person => person.cards.ForEach(card => card.copies = 100_000));
        var offer = Find(Occasion.Daily)!;
        Assert.False(offer.purchasable);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = offer.id }));
    }

    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    public void ReturnOfferComesAfterMoreThanAWeekOfAbsence(int days, bool isWelcomed)
    {
        simulation.PassDays(1);
        _ = simulation.profile;
        simulation.PassDays(days);
        Assert.Equal(isWelcomed, Find(Occasion.Return) != null);
    }

    private Server.Economy.Offers.Offer Line(Occasion occasion) => Array.Find(simulation.economy.offers.all, line => line.occasion == occasion)!;

    private OfferTO[] FindAll(Occasion occasion)
        => Array.FindAll(simulation.profile.offers!.items!, offer => offer.clientId == Line(occasion).number);

    private OfferTO? Find(Occasion occasion) => FindAll(occasion).FirstOrDefault();

    private void Look(OfferTO offer) => simulation.player.Do(Calls.Shop.ActivateOffer, new OfferActivateTO { id = offer.id });

    private void Buy(OfferTO offer) => simulation.player.Do(Calls.Shop.Buy, new BuyFairTO { id = offer.id });
}
