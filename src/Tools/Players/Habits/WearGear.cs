using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Equips heroes with the best gear, the favourite heroes first. Usually only replaces single pieces by better ones of the same kind. From time to
/// time, chooses and arranges all gear of a hero anew.
/// </summary>
internal sealed class WearGear : Habit
{
    private const int DaysBetweenThoughts = 28;

    /// <summary>How many pieces of each kind are considered when the bag is rearranged, the best ones first.</summary>
    private const int Copies = 2;

    public override void Follow(Player player)
    {
        if (!player.isEvening || !player.person.HasOpened(player.economy, FeatureId.Gear)) return;
        foreach (var id in player.heroes.Select(hero => hero.clientId).ToArray())
        {
            var hasRoom = BuyCells(player, id);
            while (FindBetter(player, id) is { } better) Wear(player, id, [better.old], [better.old.place with { clientId = better.clientId }]);
            if (hasRoom || player.person.FindHero(id)!.gear.Count == 0 || (player.person.today.number + id) % DaysBetweenThoughts == 0)
                Think(player, id);
            player.gearQuality.Note(id, Open(player, id).grid);
        }
    }

    private static Bag Open(Player player, int hero) => new(player.CreateContext(), player.person.FindHero(hero)!);

    /// <returns>Whether the bag has new cells.</returns>
    private static bool BuyCells(Player player, int id)
    {
        for (var bought = 0; ; bought++)
        {
            var bag = Open(player, id);
            var open = bag.grid.locked.Where(cell => cell.Value <= player.person.FindHero(id)!.level).Select(cell => cell.Key).Order().ToArray();
            if (open.Length == 0 || player.GetBalance(Currency.Gold) < bag.cellPrice) return bought > 0;
            player.Buy(Calls.Gear.BuyCell, new HeroInventorBuyCellRequestTO { heroId = id, row = open[0].row, column = open[0].column });
        }
    }

    private static (PlacedItem old, int clientId)? FindBetter(Player player, int id)
    {
        foreach (var old in Open(player, id).worn.Where(old => old.info is not ArtifactInfo))
            if (FindStored(player, id).Where(piece => piece.group == old.info.group).MaxBy(piece => piece.rarity) is { } best
                && best.rarity > old.info.rarity) return (old, best.clientId);
        return null;
    }

    private static void Think(Player player, int id)
    {
        var (gear, forged, bag) = (player.server.records.gear, player.person.forged, Open(player, id));
        var choice = FindStored(player, id).Concat(bag.worn.Select(item => item.info)).OrderByDescending(piece => piece.rarity)
            .GroupBy(piece => (piece.group, (piece as ArtifactInfo)?.slotType)).SelectMany(pieces => pieces.Take(Copies));
        var hero = player.server.records.FindHero(id);
        var laid = GearOptimizer.Optimize(gear.Open(hero, [], forged, bag.grid.locked), [.. choice], gear);
        var better = gear.Open(hero, laid, forged, bag.grid.locked);
        if (GearOptimizer.GetScore(better, gear) > GearOptimizer.GetScore(bag.grid, gear)) Wear(player, id, bag.worn, laid);
    }

    /// <summary>All gear in storage that the hero can wear, one entry per copy.</summary>
    private static IEnumerable<HeroInventoryItemInfo> FindStored(Player player, int id)
        => from stored in player.person.gear
           let piece = player.server.records.gear.Find(stored.Key, player.person.forged)
           where piece?.IsFor(id) == true && player.person.FindHero(id)!.level >= player.economy.gear.GetLevel(piece.rarity)
           from copy in Enumerable.Repeat(piece, stored.Value)
           select copy;

    private static void Wear(Player player, int id, IEnumerable<PlacedItem> old, WornItem[] pieces)
        => player.Do(Calls.Gear.Sync,
            new HeroInventorySyncRequestTO { heroId = id, @out = [.. old.Select(item => (long)item.uniqueId)], @in = pieces });
}
