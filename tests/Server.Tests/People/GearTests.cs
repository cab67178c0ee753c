using Server.Economy;
using Server.Endpoints;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class GearTests
{
    // Pieces that take up two cells each
    [Fact]
    public void ForgeMakesAnArtifactAfterItsBuildTime()
    {
        simulation.Change(person => (person.balance[Currency.Gold], person.shards[0], person.glyphs) = (200, 4, 5));
        Assert.Equal(ErrorCode.NOT_AVAILABLE,
            simulation.player.Fail(Calls.Gear.CreateArtifact, new CreateArtifactRequestTO { type = 1, rarity = 1 }));
        Assert.Equal(ErrorCode.VALIDATION, simulation.player.Fail(Calls.Gear.CreateArtifact, new CreateArtifactRequestTO { type = 9 }));
        var begun = simulation.player.Call(Calls.Gear.CreateArtifact, new CreateArtifactRequestTO { type = (int)ArtifactSlotType.Weapon });
        Assert.Equal((300, 0, 1), (begun.buildingArtifact!.buildEndSeconds, simulation[Currency.Gold], begun.shards![0]));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Gear.CreateArtifact, new CreateArtifactRequestTO { type = 1 }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Gear.TakeArtifact, new ModelTO()));

        Assert.Null(simulation.profile.forge!.readyArtifact);

        simulation.now += 300_000;
        var profile = simulation.profile;
        var seen = profile.forge!.readyArtifact!.clientId; // the artifact doesn't change any more
        Assert.Equal([seen], profile.forged!.Select(artifact => artifact.clientId)); // otherwise the game couldn't show it
        var made = simulation.player.Call(Calls.Gear.TakeArtifact, new ModelTO()).readyArtifact!.clientId;
        Assert.Equal(seen, made);
        simulation.Do(context => Assert.True(context.FindGear(made) is ArtifactInfo { slotType: ArtifactSlotType.Weapon, rules.Length: 1 }));
        Sync(new() { @in = [new(made, 0, 2)] }); // a hero can wear it
        Sync(new() { @out = [PlacedItem.GenerateUniqueId(made, 0, [new(0, 2), new(1, 2)])] });
        Assert.Equal(0, simulation.player.Call(Calls.Gear.DecomposeArtifact, new InventorySprayTO { id = made }).shardsRarity);
        Assert.Equal((2, 2), (simulation.player.Call(Calls.Gear.UpgradeForge, new ModelTO()).level, simulation.profile.forge!.shards![0]));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Gear.DecomposeArtifact, new InventorySprayTO { id = made }));
    }

    /// <summary>Simple artifacts can be made without limit, but each hero can wear at most three.</summary>
    [Fact]
    public void ShardsOverTheLimitBecomeGold()
    {
        var max = 3 * simulation.economy.heroes.all.Length * simulation.economy.gear.forge.shards;
        simulation.Change(person => (person.shards[0], person.shards[1], person.balance[Currency.Gold]) = (max - 1, max + 400, 0));
        simulation.Do(context => context.Grant([new Shards { id = 0, count = 3 }, new Shards { id = 1, count = 1 }]));
        Assert.Equal([max, max + 400], simulation.profile.forge!.shards!.Take(2)); // shards from before the limit aren't lost
        Assert.Equal(simulation.economy.worth.GetGold(new Shards { count = 3 }), simulation[Currency.Gold]);
    }

    [Fact]
    public void ArtifactInTheForgeIsNotWonElsewhere()
    {
        var order = new ForgeState.ForgeOrder { rarity = HeroInventoryItemRarity.EPIC, slotType = ArtifactSlotType.Weapon };
        simulation.Change(person => person.forge = new() { order = order, placesBought = 50 });
        var seen = simulation.profile.forge!.readyArtifact!.clientId;
        simulation.Do(context => context.Grant([new Artifacts { count = 50 }])); // all remaining artifacts
        simulation.Change(person => Assert.False(person.gear.ContainsKey(seen)));
        Assert.Equal(seen, simulation.player.Call(Calls.Gear.TakeArtifact, new ModelTO()).readyArtifact!.clientId);
    }

    /// <summary>A new version of the game may have changed which artifacts exist. This must not keep anyone from playing.</summary>
    [Fact]
    public void AnArtifactThatNoLongerExistsIsRefunded()
    {
        simulation.Change(person => (person.balance[Currency.Gold], person.forge.order) = (0, new() { rarity = HeroInventoryItemRarity.EPIC }));
        var forge = simulation.profile.forge!;
        Assert.Equal((null, 3, 1600), (forge.buildingArtifact, forge.shards![(int)HeroInventoryItemRarity.EPIC], simulation[Currency.Gold]));
    }

    /// <summary>A forge whose level no longer exists can still make everything that it could before.</summary>
    [Fact]
    public void AForgeOfAHigherLevelIsQuickerAndCheaper()
    {
        var levels = GearTable.GetForge(simulation.player.server).levels!;
        Assert.Equal([0, 1, 2, 3, 4, 4], levels.Take(6).Select(level => level.maxRarity));
        simulation.Change(person => (person.balance[Currency.Gold], person.shards[0], person.forge.level) = (200, 3, levels.Length));
        var begun = simulation.player.Call(Calls.Gear.CreateArtifact, new CreateArtifactRequestTO { type = (int)ArtifactSlotType.Weapon });
        Assert.Equal((levels[^1].creationTimeSeconds![0], 200 - levels[^1].goldPrice![0]),
            (begun.buildingArtifact!.buildEndSeconds, simulation[Currency.Gold]));
        Assert.True(begun.buildingArtifact.buildEndSeconds < 200 && simulation[Currency.Gold] > 50);
    }

    [Fact]
    public void ForgeUpgradesAChestAfterSomeHoursOrForGems()
    {
        simulation.Change(person => (person.chests, person.balance[Currency.Gems]) = ([ChestKind.Trunk, ChestKind.Pouch, ChestKind.Pouch], 100));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.StartChest, new IdTO { id = 1 })); // the smith isn't open yet
        simulation.economy.start.Find(FeatureId.Forge)!.matches = 0;
        Assert.Equal(ErrorCode.VALIDATION, simulation.player.Fail(Calls.Rewards.StartChest, new IdTO { id = 0 }));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.StartChest, new IdTO { id = 3 }));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.OpenChestEarly, new ModelTO()));
        simulation.player.Call(Calls.Rewards.StartChest, new IdTO { id = 1 });
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.StartChest, new IdTO { id = 1 })); // no space for another
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.OpenChest, new OpenChestTO()));
        Assert.Equal((20 * 3600, 2, 100),
            (simulation.profile.forge!.leftChest!.readySeconds, simulation.profile.cargoes!.Length, simulation[Currency.Gems]));

        simulation.now += 5 * 3600_000; // one gem for every three of the remaining fifteen hours
        Assert.Equal((int)ChestKind.Satchel, simulation.player.Call(Calls.Rewards.OpenChestEarly, new ModelTO()).chestId);
        simulation.player.Call(Calls.Rewards.StartChest, new IdTO { id = 1 });
        simulation.now += 20 * 3600_000;
        Assert.Equal((int)ChestKind.Satchel, simulation.player.Call(Calls.Rewards.OpenChest, new OpenChestTO()).chestId);
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.OpenChest, new OpenChestTO()));
        Assert.Equal(95, simulation[Currency.Gems]);
    }

    private const int Hero = 1, Common = 10010, Uncommon = 10011, Rare = 10012, Legendary = 10014;
    private static readonly WornItem worn = new(Common, 0, 0);

    private readonly PlayerSimulation simulation = new();

    public GearTests() => simulation.Change(person =>
    {
        person.FindHero(Hero)!.gear = [worn];
        person.gear = new() { [Common] = 3, [Rare] = 1 };
        person.balance[Currency.Gold] = 1000;
    });

    /// <summary>Clients can send any request.</summary>
    [Theory]
    [InlineData(ErrorCode.NOT_FOUND, Uncommon, 1, 0)]
    [InlineData(ErrorCode.NOT_FOUND, 77, 1, 0)]
    [InlineData(ErrorCode.NOT_AVAILABLE, Rare, 1, 0)] // too good for a hero of this level
    [InlineData(ErrorCode.NOT_AVAILABLE, Common, 0, 1)] // the place is taken by another piece
    [InlineData(ErrorCode.NOT_AVAILABLE, Common, 1, 2)] // the last cell is still locked
    [InlineData(ErrorCode.NOT_AVAILABLE, Common, 4, 0)]
    [InlineData(ErrorCode.NOT_AVAILABLE, Common, 1, 0, 4)] // no such rotation exists
    public void HeroesWearOnlyOwnedGearThatFits(ErrorCode expected, int item, int row, int column, int rotation = 0)
    {
        var error = simulation.player.Fail(Calls.Gear.Sync,
            new HeroInventorySyncRequestTO { heroId = Hero, @in = [new(Common, 2, 0), new(item, row, column, rotation)] });
        Assert.Equal(expected, error);
        Assert.Equal([worn], Wear()); // nothing was changed
        Assert.Equal(3, Count(Common));
    }

    [Fact]
    public void ReportedCampaignGearIsReducedToOwnedPiecesThatFit()
    {
        WornItem[] all
            = [worn, worn with { row = 1 }, new(Rare, 2, 0), new(77, 2, 0), worn with { row = 2 }, new(Common, 0, 2, 1), new(Common, 2, 2, 1)];
        simulation.Do(context => Assert.Equal([all[0], all[5], all[1], all[4]],
            Bag.Choose(context.server, context.person, context.person.FindHero(Hero)!, all)));
    }

    [Fact]
    public void GearCanBeMovedInOneRequest()
    {
        var id = PlacedItem.GenerateUniqueId(Common, 0, [new(0, 0), new(0, 1)]);
        Sync(new() { @out = [id], @in = [worn with { column = 1 }, worn with { row = 1 }] });
        Assert.Equal([worn with { column = 1 }, worn with { row = 1 }], Wear());
        Assert.Equal(2, Count(Common));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Gear.Sync, new HeroInventorySyncRequestTO { heroId = Hero, @out = [id] }));
    }

    [Fact]
    public void MergedPieceReplacesTheWornOneAndUsesStoredPieces()
    {
        var id = PlacedItem.GenerateUniqueId(Common, 0, [new(0, 0), new(0, 1)]);
        Sync(new() { mergeItem = new() { clientId = Common, uniqueId = id } });
        Assert.Equal([worn with { clientId = Uncommon }], Wear());
        Assert.Equal((1, 0, 950), (Count(Common), Count(Uncommon), simulation[Currency.Gold]));
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, simulation.player.Fail(Calls.Gear.Sync,
            new HeroInventorySyncRequestTO { heroId = Hero, mergeItem = new() { clientId = Common } }));
        Assert.Equal((1, 950), (Count(Common), simulation[Currency.Gold]));
    }

    [Theory]
    [InlineData(Common, 2, 2)]
    [InlineData(Rare, 1, 5)]
    [InlineData(Common, 4, 0)]
    [InlineData(Common, -1, 0)]
    public void OnlyOwnedGearCanBeDisassembledForSpareParts(int item, int count, int parts)
    {
        var request = new HeroInventorySyncRequestTO { heroId = Hero, disassembleItem = new() { clientId = item, count = count } };
        if (parts > 0) simulation.player.Do(Calls.Gear.Sync, request);
        else simulation.player.Fail(Calls.Gear.Sync, request);
        Assert.Equal(parts, simulation.profile.currencies!.FirstOrDefault(part => part.clientId == (int)Currency.SpareParts).count);
    }

    [Fact]
    public void EachCellCostsMoreThanTheOneBefore()
    {
        var cell = new HeroInventorBuyCellRequestTO { heroId = Hero, row = 1, column = 3 };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Gear.BuyCell, cell));
        simulation.Change(person => person.FindHero(Hero)!.level = 5);
        Assert.Equal(50, simulation.player.Call(Calls.Gear.BuyCell, cell).nextCellPrice);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Gear.BuyCell, cell));
        Assert.Equal(975, simulation[Currency.Gold]);
        Sync(new() { @in = [new(Common, 1, 2)] });
    }

    /// <summary>A new version of the game may have changed the shape of a piece, or a hero's keepsake.</summary>
    [Fact]
    public void GearThatNoLongerFitsMovesToTheStorage()
    {
        simulation.Change(person => person.FindHero(Hero)!.gear = [worn, worn with { column = 1 }, new(Legendary, 3, 5)]);
        Assert.Equal([worn], Wear());
        simulation.PassDays(1);
        Assert.Equal((4, 1), (Count(Common), Count(Legendary)));
    }

    [Fact]
    public void GearBoughtWithSparePartsIsStoredAtOnce()
    {
        simulation.Change(person => person.balance[Currency.SpareParts] = 90);
        var product = simulation.GetProducts(MarketSection.Gear)
            .Single(product => product.price![0].currency is { clientId: (int)Currency.SpareParts, count: 90 });
        Assert.Equal(100, product.oldPrice![0].currency.count); // ten times the price of a single draw
        var drop = simulation.player.Call(Calls.Shop.Buy, new() { id = product.id });
        Assert.Equal(10, drop.chests![0].slots!.Sum(slot => slot.inventoryItem!.count));
        Assert.Equal(14, simulation.profile.userStorage!.items!.Sum(item => item.count));
        Assert.Equal(0, simulation[Currency.SpareParts]);
    }

    private void Sync(HeroInventorySyncRequestTO request)
    {
        request.heroId = Hero;
        simulation.player.Do(Calls.Gear.Sync, request);
    }

    private WornItem[] Wear() => Array.Find(simulation.profile.heroes!, hero => hero.clientId == Hero)!.inventory!.items!;

    private int Count(int item) => Array.Find(simulation.profile.userStorage!.items!, stored => stored.clientId == item).count;
}
