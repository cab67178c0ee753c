using Server.Economy;
using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The gear of a hero during one call. Changes to what the hero wears get into the player's document only by <see cref="Save"/>.</summary>
internal sealed class Bag(CallContext context, OwnedHero hero)
{
    public readonly HeroInventoryGrid grid = context.server.records.gear.Open(context.server.records.FindHero(hero.clientId), hero.gear,
        context.person.forged, FindLocked(context.economy.gear.grid, hero));

    /// <summary>What the hero wears, except for permanent pieces.</summary>
    public IEnumerable<PlacedItem> worn => grid.items.Where(item => !item.isPermanent);

    /// <summary>The price in gold of the next cell that the player buys for this hero.</summary>
    public int cellPrice => RisingPrice.Next(context.economy.gear.grid.cellGold, hero.cells.Count);

    /// <summary>Takes off pieces that no longer fit into the bag, for instance because a new version of the game has changed their shape.</summary>
    public void RemoveMisfits()
    {
        WornItem[] lost = [.. hero.gear.Except(worn.Select(item => item.place))];
        if (lost.Length == 0) return;
        foreach (var item in lost) context.Store(item.clientId);
        Save();
    }

    public void Save() => hero.gear = [.. worn.Select(item => item.place)];

    public PlacedItem Find(long uniqueId) => worn.FirstOrDefault(item => item.uniqueId == uniqueId)
        ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The hero doesn't wear this");

    /// <summary>Takes off a piece, and stores it with those that nobody wears.</summary>
    public void TakeOff(PlacedItem item)
    {
        grid.Remove(item);
        context.Store(item.info.clientId);
    }

    /// <summary>Puts on one of the pieces that nobody wears.</summary>
    public void PutOn(WornItem place)
    {
        var item = new PlacedItem(context.FindGear(place.clientId), place);
        if (!CanWear(context.economy, hero, item.info))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The hero can't wear this");
        if (place.rotation is < 0 or > 3 || grid.Check(item) != HeroInventoryError.None || grid.FindDisplaced(item).Any())
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "There is no room for this");
        context.TakeStored(place.clientId);
        grid.Place(item);
    }

    public static bool CanWear(EconomyData economy, OwnedHero hero, HeroInventoryItemInfo piece)
        => piece.IsFor(hero.clientId) && hero.level >= economy.gear.GetLevel(piece.rarity);

    /// <summary>
    /// Returns the gear for a campaign battle: the pieces of <paramref name="requested"/> that the player has, the hero can wear, and the bag has
    /// room for.
    /// </summary>
    public static IEnumerable<WornItem> Choose(GameServer server, Person person, OwnedHero hero, WornItem[] requested)
    {
        var had = person.heroes.SelectMany(other => other.gear).CountBy(item => item.clientId).ToDictionary();
        foreach (var (clientId, count) in person.gear) had[clientId] = had.GetValueOrDefault(clientId) + count;
        var own = new List<WornItem>();
        foreach (var item in requested)
        {
            var piece = server.records.gear.Find(item.clientId, person.forged);
            if (piece == null || had.GetValueOrDefault(item.clientId) < 1 || !CanWear(server.economy, hero, piece)) continue;
            had[item.clientId]--;
            own.Add(item);
        }
        return server.records.gear.Open(server.records.FindHero(hero.clientId), own, person.forged, FindLocked(server.economy.gear.grid, hero))
            .items.Where(item => !item.isPermanent).Select(item => item.place);
    }

    /// <summary>The number of a cell in documents. Cells are counted row by row.</summary>
    public static int GetNumber(HeroInventoryCellPosition cell) => (cell.row * HeroInventoryGrid.Columns) + cell.column;

    /// <summary>The cells that can't be used yet, each with the hero level from which it can be bought.</summary>
    public static Dictionary<HeroInventoryCellPosition, int> FindLocked(Economy.Gear.Grid rules, OwnedHero hero)
    {
        var cells = from column in Enumerable.Range(0, HeroInventoryGrid.Columns)
                    from row in Enumerable.Range(0, HeroInventoryGrid.Rows)
                    select new HeroInventoryCellPosition(row, column);
        return cells.Skip(rules.open).Index().Where(cell => !hero.cells.Contains(GetNumber(cell.Item)))
            .ToDictionary(cell => cell.Item, cell => rules.levels[cell.Index / rules.cellsPerLevel]);
    }
}
