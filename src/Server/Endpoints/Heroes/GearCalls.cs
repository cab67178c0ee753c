using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Puts gear on heroes and takes it off. Also merges equal pieces into a better one, and takes pieces apart.</summary>
public static class GearCalls
{
    public static UserItemStorageTO GetStorage(Turn turn) => GearRecords.ShowUnworn(turn.person);

    /// <summary>Changes what a hero wears, and can merge pieces or take them apart. If any part of the request fails, nothing changes.</summary>
    public static void Sync(Turn turn, HeroInventorySyncRequestTO request)
    {
        var hero = turn.GetHero(request.heroId);
        var bag = new Bag(turn, hero);
        bag.Tidy();
        foreach (var id in request.@out ?? []) bag.TakeOff(bag.Find(id));
        foreach (var place in request.@in ?? []) bag.PutOn(place);
        if (request.disassembleItem is { } some) TakeApart(turn, bag, some);
        if (request.mergeItem is { } merge) turn.Merge(bag, hero, merge.clientId, merge.uniqueId == 0 ? null : bag.Find(merge.uniqueId));
        bag.Save();
    }

    public static HeroInventoryBuyCellResponseTO BuyCell(Turn turn, HeroInventorBuyCellRequestTO request)
    {
        var hero = turn.GetHero(request.heroId);
        var (bag, cell) = (new Bag(turn, hero), new HeroInventoryCellPosition(request.row, request.column));
        if (!bag.grid.locked.TryGetValue(cell, out var level)) throw new Refusal(ErrorCode.ALREADY_HAVE, "This cell is open");
        if (hero.level < level) throw new Refusal(ErrorCode.NOT_AVAILABLE, $"The hero needs level {level} first");
        turn.Pay([new Gold { count = bag.cellPrice }]);
        hero.cells.Add(Bag.GetNumber(cell));
        return new() { nextCellPrice = bag.cellPrice };
    }

    private static void TakeApart(Turn turn, Bag bag, HeroInventoryDisassembleItem request)
    {
        var worn = request.uniqueId == 0 ? null : bag.Find(request.uniqueId);
        var (item, count) = (worn?.info ?? turn.FindGear(request.clientId), worn == null ? request.count : 1);
        if (item.itemType == HeroInventoryItemType.Ultimate) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Only the forge takes artifacts apart");
        if (count < 1) throw new Refusal(ErrorCode.VALIDATION, "How many?");
        if (worn == null) turn.TakeStored(item.clientId, count);
        else bag.grid.Remove(worn);
        var parts = (long)count * turn.economy.gear.rarities[(int)item.rarity].spareParts;
        turn.Grant([new SpareParts { count = int.CreateSaturating(parts) }]);
    }
}
