using Server.Economy;
using Server.Endpoints;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests all products of the shop, on a day on which everything is available.</summary>
public sealed class ShelfTests
{
    private readonly PlayerSimulation simulation;

    public ShelfTests()
    {
        var economy = EconomyReader.Load();
        foreach (var feature in economy.start.features) feature.matches = 0;
        economy.shop.store.nextPassDays = economy.seasonPass.seasonDays;
        foreach (var rules in economy.events) (rules.weeks, rules.weekday) = ([9], 1);
        simulation = new PlayerSimulation(economy: economy);
        simulation.Win(simulation.economy.merchant.matches);
        simulation.PassDays(2); // the merchant comes on Wednesdays
    }

    /// <summary>Ids must also be unique for a player who has everything. Otherwise players could pay for one product and get another.</summary>
    [Fact]
    public void ProductIdsAreUnique()
    {
        (Shelf shelf, long id)[] products = [];
        simulation.Do(context =>
        {
            LetAllJoin(context.person);
            products = Find(context);
        });
        Assert.Equal(Shelf.all.Length, products.DistinctBy(entry => entry.shelf).Count());
        Assert.Distinct(products.Select(entry => entry.id));
        Assert.All(products, entry => Assert.Same(entry.shelf, Shelf.Find(entry.id)));
    }

    /// <summary>A gift with a different reward for each weekday must not share its id with another product or with yesterday's gift.</summary>
    [Fact]
    public void DailyGiftWithChangingRewardsCanBeTakenEachDay()
    {
        var slot = simulation.economy.shop.daily[0];
        slot.rewards = [.. Enumerable.Range(1, 7).Select<int, Reward>(count => [new Gold { count = count }])];
        var last = 0L;
        for (var day = 0; day < 8; day++, simulation.PassDays(1)) simulation.Do(context =>
        {
            var gift = new DailyShelf().GetProducts(context).First();
            Assert.NotEqual(last, gift.id);
            Assert.Equal(gift.reward!.CountOf<Gold>(), context.Buy(gift.id).slots!.Single().currency.count);
            last = gift.id;
        });
    }

    /// <summary>
    /// Whatever a player who has everything can still buy must give something other than gold, even if only on a road that it unlocks.
    /// </summary>
    [Fact]
    public void NothingForSaleTurnsIntoGold()
    {
        simulation.Do(GiveEverything);
        foreach (var (shelf, id) in Find(simulation.player.server.Begin(Copy())))
        {
            var context = simulation.player.server.Begin(Copy());
            var product = shelf.GetProduct(context, id, 1)!;
            if (IsGold(product) || (!product.price.Any() && product.tokens == 0)) continue;
            if (ProductMapper.Of(context, product).isSold) Assert.Throws<RefusedException>(() => context.Buy(id));
            else Assert.True(context.Buy(id).slots!.Concat(TakeAll(context)).Any(thing => !IsGold(thing)), $"{id} is gold");
        }

        Person Copy() => simulation.player.server.players.Read(simulation.player.id).AsTask().Result!;
    }

    [Fact]
    public void ConvertedRewardsShowTheGoldTheyGive() => simulation.Do(context =>
    {
        GiveEverything(context);
        Reward[] all = [.. Shelf.all.SelectMany(shelf => shelf.GetProducts(context)).Select(product => product.reward).OfType<Reward>(),
            .. context.economy.seasonPass.levels.SelectMany(level => new[] { level.free, level.pass }),
            [new Glyphs { count = 3 }], [new Shards { id = (int)HeroInventoryItemRarity.LEGENDARY, count = 2 }], [new Card { id = 1 }]];
        var useless = Array.FindAll(all, reward => reward.Any(belonging => belonging is not Gold) && Cargoes.Of(context, reward).All(IsGold));
        Assert.True(useless.Length > 50);
        Assert.All(useless, reward => Assert.Equal(JSON.Serialize(Cargoes.Of(context, reward)), JSON.Serialize(context.Grant(reward).slots)));
    });

    /// <summary>Otherwise players would be told that they got three cards, or wait hours for them.</summary>
    [Fact]
    public void ClaimedGiftsStillShowTheGoldTheyGave() => simulation.Do(context =>
    {
        GiveEverything(context);
        long[] gifts = [.. from shelf in Shelf.all
                           where shelf.place == MarketSection.Today
                           from product in shelf.GetProducts(context)
                           where product.isGift
                           select product.id];
        var before = Show();
        Assert.Contains(before, IsGold);
        foreach (var id in gifts) context.Buy(id);
        while (DailyGifts.Show(context).index < context.economy.gifts.daily.chests.Length) DailyGifts.Take(context, new());
        Assert.Equal(JSON.Serialize(before), JSON.Serialize(Show()));

        CargoTO[] Show() =>
        [
            .. gifts.SelectMany(id => ProductMapper.Of(context, Shelf.Find(id)!.GetProduct(context, id, 1)!).content!),
            .. DailyGifts.Show(context).items!.Select(item => item.cargo!),
        ];
    });

    private static (Shelf shelf, long id)[] Find(CallContext context)
        => [.. Shelf.all.SelectMany(shelf => shelf.GetProducts(context).Select(product => (shelf, product.id)))];

    private static bool IsGold(CargoTO thing) => thing.currency.clientId == (int)Currency.Gold;

    /// <summary>Whether a product is meant to give gold, so that its buyers get what they want.</summary>
    private static bool IsGold(Product product) => product.id == BoonShelf.Mine || product.reward?.All(belonging => belonging is Gold) == true;

    private static void LetAllJoin(Person person)
    {
        var economy = EconomyReader.Load();
        person.heroes = [.. economy.heroes.all.Select(hero => new OwnedHero { clientId = hero.clientId })];
        person.cards = [.. economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
        person.today.heroes = [.. person.heroes.Select(hero => hero.clientId)];
        person.today.cards = [.. person.cards.Select(card => card.clientId)];
    }

    /// <summary>Gives the player everything, including all free rewards on their roads.</summary>
    private static void GiveEverything(CallContext context)
    {
        const int Plenty = 100_000;
        var (person, economy, records) = (context.person, context.economy, context.server.records);
        LetAllJoin(person);
        foreach (var hero in person.heroes) (hero.level, hero.roadPoints) = (economy.heroes.topLevel, Plenty);
        foreach (var card in person.cards) card.copies = card.CountNeeded(economy);
        foreach (var skin in SkinDefinition.GetAll(records)) person.wardrobe.Add(skin);
        (person.avatars, person.borders) = ([.. Enumerable.Range(1, 200)], [.. Enumerable.Range(1, 100)]);
        person.emotions = [.. records.Get<EmotionInfo>().Select(emotion => emotion.clientId)];
        person.gearKinds = [.. records.gear.all.Select(piece => piece.clientId)];
        person.tree.levels = [.. person.tree.levels.Select((_, skill) => economy.accountTree.CountLevels((PassiveSkill)skill))];
        person.forge.level = economy.gear.forge.levels;
        person.balance = Enum.GetValues<Currency>().ToDictionary(currency => currency, _ => Plenty);
        person.season.passPoints = Plenty;
        foreach (var map in Conquest.GetAll(context).SelectMany(conquest => conquest.maps)) person.campaign.stars[map] = 4;
        foreach (var occurrence in context.GetEvents())
            (context.person.eventTokens[occurrence.rules.number], person.GetProgress(occurrence).passPoints) = (Plenty, Plenty);
        TakeAll(context);
    }

    private static CargoTO[] TakeAll(CallContext context)
    {
        var grant = new RewardGrant(context);
        foreach (var hero in context.person.heroes) HeroRoad.TakeAll(context, hero, grant);
        RewardRoad.OfSeason(context).TakeAll(grant);
        foreach (var part in context.GetEvents().SelectMany(occurrence => EventPart.Of(context, occurrence)))
            if (part is RoadPart or GraphPart) part.End(grant, new());
        return grant.ToRecord().slots!;
    }
}
