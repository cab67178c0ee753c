using Game.Tests.Online;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>Somebody arranges, merges, draws and takes apart whatever comes into their hands, and some answers of the server get lost.</summary>
public sealed class GearLifeTests : NewcomerTest
{
    private const int Presses = 300, SomeSeed = 5, Level = 30, Plenty = 100_000_000;
    private const double LostAnswers = 0.1;
    private const ProfileRequestMask Seen
        = ProfileRequestMask.Heroes | ProfileRequestMask.HeroInventory | ProfileRequestMask.UserStorage | ProfileRequestMask.Resources;
    private static readonly int[] heroes = [1, 2];

    private readonly Random chance = new(SomeSeed);

    /// <summary>How often each kind of press has brought something.</summary>
    private readonly Dictionary<string, int> done = [];

    private static GearCatalog gear => HeroInventoryManager.gear;

    [Fact]
    public void NothingIsLostOrDoubledWhateverSomebodyPresses()
    {
        server.Change(player.serverUserId, person =>
        {
            foreach (var hero in person.heroes) hero.level = Level;
            foreach (var hero in heroes.Where(hero => person.FindHero(hero) == null)) person.heroes.Add(new() { clientId = hero, level = Level });
            foreach (var currency in Enum.GetValues<Currency>()) person.balance[currency] = Plenty;
            for (var rarity = 0; rarity < 5; rarity++) person.shards[rarity] = Plenty;
            person.forge.level = 5;
        });
        Ask();
        for (var i = 0; i < Presses; i++)
        {
            var before = Count();
            var bag = player.GetHeroItem(heroes[chance.Next(heroes.Length)])!.heroInventory;
            server.losesAnswers = chance.NextDouble() < LostAnswers;
            var (name, isSound) = Press(bag);
            driver.Run(0.1f);
            server.losesAnswers = false;
            Ask();
            var now = Count();
            Assert.True(now == before || isSound(before, now), $"Press {i}, {name}: {before} became {now}");
            if (now != before) done[name] = done.GetValueOrDefault(name) + 1;
        }
        Assert.Equal(["apart", "cell", "draw", "forge", "merge"], done.Where(kind => kind.Value > 4).Select(kind => kind.Key).Order());
    }

    /// <summary>The game hears how everything lies.</summary>
    private void Ask()
    {
        var isDone = false;
        player.Refresh(Seen, () => isDone = true);
        driver.WaitUntil(() => isDone);
    }

    /// <returns>What was pressed, and whether something can have come of it.</returns>
    private (string name, Func<Books, Books, bool> isSound) Press(ProfileHeroInventory bag)
    {
        var draw = player.shop.GetProducts(ShopPlace.Gear).ToArray();
        switch (chance.Next(10))
        {
            case 0 when draw.Length > 0:
                NetworkManager.BuyShopFair(draw[chance.Next(draw.Length)].id);
                return ("draw", (before, now) => now.pieces - before.pieces is 1 or 10);
            case 1 or 2 or 3:
                var item = ChooseStored(bag);
                var first = bag.grid.items.FirstOrDefault(worn => worn.info == item && chance.Next(2) == 0);
                bag.sync.SyncInventory(mergeItem: new() { clientId = item.clientId, uniqueId = first?.uniqueId ?? 0 });
                return ("merge", (before, now) => (now.pieces, now.worth, now.parts) == (before.pieces - 2, before.worth, before.parts));
            case 4:
                var apart = ChooseStored(bag);
                bag.sync.SyncInventory(new() { clientId = apart.clientId, count = chance.Next(-1, 3) });
                return ("apart", (before, now) => now.pieces < before.pieces
                    && now.parts - before.parts == (before.pieces - now.pieces) * HeroInventoryManager.GetSpareParts(apart));
            case 5:
                NetworkManager.BuyInventoryCell(heroes[0], chance.Next(HeroInventoryGrid.Rows), chance.Next(HeroInventoryGrid.Columns));
                return ("cell", (before, now) => now with { cells = before.cells } == before);
            case 6:
                NetworkManager.CreateArtifact(new() { type = chance.Next(1, 4), rarity = chance.Next(5) });
                return ("order", (_, _) => false);
            case 7:
                NetworkManager.SpeedUpArtifactBuilding(_ => NetworkManager.TakeArtifactFromForge());
                return ("forge", (before, now) => now.pieces == before.pieces + 1 && now.parts == before.parts);
            default:
                for (var moves = chance.Next(1, 6); moves > 0; moves--) Move(bag);
                bag.sync.SyncInventory();
                return ("move", (_, _) => false);
        }
    }

    /// <summary>A piece out of the bag or from those that nobody wears, to anywhere.</summary>
    private void Move(ProfileHeroInventory bag)
    {
        var worn = bag.grid.items.ToArray();
        if (chance.Next(3) == 0 && worn.Length > 0) bag.Take(Choose(worn));
        else bag.Take(ChooseStored(bag));
        if (bag.held is { } held)
            bag.Drop(new(held.clientId, chance.Next(-1, HeroInventoryGrid.Rows), chance.Next(HeroInventoryGrid.Columns), chance.Next(4)));
    }

    /// <summary>Mostly something that is there.</summary>
    private HeroInventoryItemInfo ChooseStored(ProfileHeroInventory bag)
    {
        var stored = gear.all.Concat(HeroInventoryManager.forged).Where(item => bag.CountStored(item.clientId) > 0).ToArray();
        return Choose(stored.Length > 0 && chance.Next(10) > 0 ? stored : gear.all);
    }

    private T Choose<T>(IEnumerable<T> all) => all.ElementAt(chance.Next(all.Count()));

    /// <summary>Looks into the person's document, in which the game has to see the same.</summary>
    private Books Count()
    {
        var books = default(Books);
        server.Change(player.serverUserId, person =>
        {
            foreach (var hero in person.heroes)
            {
                var bag = player.GetHeroItem(hero.clientId)!.heroInventory;
                Assert.Equal(hero.gear.ToHashSet(), bag.worn.ToHashSet()); // the game leaves out what lies on others
                Assert.Equal(hero.gear.Count, bag.worn.Count());
                Assert.All(gear.all.Concat(HeroInventoryManager.forged),
                    item => Assert.Equal(person.gear.GetValueOrDefault(item.clientId), bag.CountStored(item.clientId)));
            }
            var all = person.heroes.SelectMany(hero => hero.gear.Select(item => (item.clientId, count: 1)))
                .Concat(person.gear.Select(item => (clientId: item.Key, count: item.Value))).ToArray();
            books = new(all.Sum(item => item.count),
                all.Sum(item => item.count * (int)Math.Pow(3, (int)HeroInventoryManager.Find(item.clientId)!.rarity)),
                person.balance[Currency.SpareParts], person.heroes.Sum(hero => hero.cells.Count));
        });
        return books;
    }

    /// <param name="worth">In common pieces.</param>
    private record struct Books(int pieces, int worth, int parts, int cells);
}
