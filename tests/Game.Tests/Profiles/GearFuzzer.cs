using Stage.Testing;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>
/// Simulates a player who draws, arranges, merges, forges and takes apart pieces of gear at random, while some of the server's answers get lost.
/// After each action the game and the server must have the same pieces in the same places, and none may be lost or doubled.
/// </summary>
public sealed class GearFuzzer
{
    private const int Level = 30, Plenty = 100_000_000, Rarities = 5;
    private const double LostAnswers = 0.1;
    private const ProfileRequestMask Seen = ProfileRequestMask.Heroes | ProfileRequestMask.HeroInventory | ProfileRequestMask.UserStorage
        | ProfileRequestMask.Resources | ProfileRequestMask.Forge;
    private static readonly int[] heroes = [1, 2];

    private readonly InProcessServer server;
    private readonly Driver driver;
    private readonly Random random;

    public GearFuzzer(InProcessServer server, Driver driver, int seed)
    {
        (this.server, this.driver, random) = (server, driver, new(seed));
        server.Change(player.serverUserId, person =>
        {
            foreach (var hero in person.heroes) hero.level = Level;
            foreach (var hero in heroes.Where(hero => person.FindHero(hero) == null)) person.heroes.Add(new() { clientId = hero, level = Level });
            person.forge.level = Rarities;
        });
        Refill();
    }

    /// <summary>How often each type of action has succeeded.</summary>
    public Dictionary<string, int> done { get; } = [];

    private static LocalProfile player => SocialUtils.player;

    /// <summary>All existing kinds of gear, by their ids. Forged pieces are created again on each request.</summary>
    private static IEnumerable<(int clientId, HeroInventoryItemRarity rarity, bool isArtifact)> kinds
        => known.Concat(player.forged.Select(artifact => (artifact.clientId, artifact.rarity, true)));

    private static readonly (int, HeroInventoryItemRarity, bool)[] known
        = [.. HeroInventoryManager.gear.all.Select(item => (item.clientId, item.rarity, item is ArtifactInfo))];

    /// <exception cref="InvalidDataException">A piece is lost, doubled or in two places.</exception>
    public void Press()
    {
        var before = Count();
        var bag = player.GetHeroItem(heroes[random.Next(heroes.Length)])!.heroInventory;
        server.losesAnswers = random.NextDouble() < LostAnswers;
        var (name, isValid) = Press(bag);
        driver.Run(0.1f);
        server.losesAnswers = false;
        foreach (var hero in heroes) player.GetHeroItem(hero)!.heroInventory.sync.SyncInventory(); // the game repeats this until it gets an answer
        driver.Run(0.1f);
        Ask();
        var now = Count();
        if (now == before) return;
        if (!isValid(before, now)) throw new InvalidDataException($"{name}: {before} became {now}");
        done[name] = done.GetValueOrDefault(name) + 1;
    }

    /// <summary>Gives the player so much that only pieces of gear can run out.</summary>
    public void Refill()
    {
        server.Change(player.serverUserId, person =>
        {
            foreach (var currency in Enum.GetValues<Currency>()) person.balance[currency] = Plenty;
            for (var rarity = 0; rarity < Rarities; rarity++) person.shards[rarity] = Plenty;
        });
        Ask();
    }

    /// <summary>Loads the current state from the server.</summary>
    private void Ask()
    {
        var isDone = false;
        player.Refresh(Seen, () => isDone = true);
        driver.WaitUntil(() => isDone);
    }

    /// <returns>The type of the action, and a check whether its result is possible.</returns>
    private (string name, Func<GearTotals, GearTotals, bool> isSound) Press(ProfileHeroInventory bag)
    {
        var draw = player.shop.GetProducts(MarketSection.Gear).ToArray();
        switch (random.Next(12))
        {
            case 0 when draw.Length > 0:
                NetworkManager.BuyShopFair(draw[random.Next(draw.Length)].id);
                return ("draw", (before, now) => now.pieces - before.pieces is 1 or 10);
            case 1 or 2 or 3:
                var item = ChooseStored(bag);
                var first = bag.grid.items.FirstOrDefault(worn => worn.info == item && random.Next(2) == 0);
                bag.sync.SyncInventory(mergeItem: new() { clientId = item.clientId, uniqueId = first?.uniqueId ?? 0 });
                return ("merge", (before, now) => now == before with { pieces = before.pieces - 2 });
            case 4:
                var apart = ChooseStored(bag);
                bag.sync.SyncInventory(new() { clientId = apart.clientId, count = random.Next(-1, 3) });
                return ("apart", (before, now) => now.pieces < before.pieces
                    && now.parts - before.parts == (before.pieces - now.pieces) * HeroInventoryManager.GetSpareParts(apart));
            case 5:
                NetworkManager.BuyInventoryCell(heroes[0], random.Next(HeroInventoryGrid.Rows), random.Next(HeroInventoryGrid.Columns));
                return ("cell", (before, now) => now == before with { cells = before.cells + 1 });
            case 6:
                var rarity = random.Next(Rarities);
                NetworkManager.CreateArtifact(new() { type = random.Next(1, 4), rarity = rarity });
                return ("order", (before, now) => now == before with { shards = before.shards - 3 });
            case 7:
                NetworkManager.SpeedUpArtifactBuilding(_ => NetworkManager.TakeArtifactFromForge());
                return ("forge", (before, now) => now == before with { pieces = before.pieces + 1, worth = now.worth });
            case 8:
                NetworkManager.DecomposeArtifact(ChooseStored(bag, onlyArtifacts: true).clientId);
                return ("decompose", (before, now)
                    => now == before with { pieces = before.pieces - 1, worth = now.worth, shards = before.shards + 1 });
            default:
                for (var moves = random.Next(1, 6); moves > 0; moves--) Move(bag);
                bag.sync.SyncInventory();
                return ("move", (_, _) => false);
        }
    }

    /// <summary>Moves a piece from the bag or the storage to a random place.</summary>
    private void Move(ProfileHeroInventory bag)
    {
        var worn = bag.grid.items.ToArray();
        if (random.Next(3) == 0 && worn.Length > 0) bag.Take(Choose(worn));
        else bag.Take(ChooseStored(bag));
        if (bag.held is { } held)
            bag.Drop(new(held.clientId, random.Next(-1, HeroInventoryGrid.Rows), random.Next(HeroInventoryGrid.Columns), random.Next(4)));
    }

    /// <summary>Chooses a piece, usually one that is in the storage.</summary>
    private HeroInventoryItemInfo ChooseStored(ProfileHeroInventory bag, bool onlyArtifacts = false)
    {
        int[] all = [.. kinds.Where(kind => kind.isArtifact || !onlyArtifacts).Select(kind => kind.clientId)];
        var stored = Array.FindAll(all, clientId => bag.CountStored(clientId) > 0);
        return HeroInventoryManager.Find(Choose(stored.Length > 0 && random.Next(10) > 0 ? stored : all))!;
    }

    private T Choose<T>(T[] all) => all[random.Next(all.Length)];

    /// <summary>Reads the player's document on the server, which must match what the game shows.</summary>
    private GearTotals Count()
    {
        var gearTotals = default(GearTotals);
        server.Change(player.serverUserId, person =>
        {
            foreach (var hero in person.heroes)
            {
                var bag = player.GetHeroItem(hero.clientId)!.heroInventory;
                var worn = bag.worn.ToArray(); // the game leaves out pieces that overlap others
                if (worn.Length != hero.gear.Count || !worn.ToHashSet().SetEquals(hero.gear))
                    throw new InvalidDataException(
                        $"Hero {hero.clientId} wears {string.Join(", ", hero.gear)}, and in the game {string.Join(", ", worn)}");
                foreach (var (clientId, _, _) in kinds)
                    if (person.gear.GetValueOrDefault(clientId) != bag.CountStored(clientId))
                        throw new InvalidDataException($"There are others of piece {clientId} in the game than on the server");
            }
            var all = person.heroes.SelectMany(hero => hero.gear.Select(item => (item.clientId, count: 1)))
                .Concat(person.gear.Select(item => (clientId: item.Key, count: item.Value))).ToArray();
            var rarities = kinds.ToDictionary(kind => kind.clientId, kind => (int)kind.rarity);
            gearTotals = new(all.Sum(item => item.count), all.Sum(item => item.count * (long)Math.Pow(3, rarities[item.clientId])),
                person.balance[Currency.SpareParts], person.heroes.Sum(hero => hero.cells.Count), person.shards.Values.Sum(count => (long)count));
        });
        return gearTotals;
    }

    /// <param name="worth">The value of all pieces, counted in common ones.</param>
    private record struct GearTotals(int pieces, long worth, int parts, int cells, long shards);
}
