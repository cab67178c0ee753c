using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Puts gear on heroes and takes it off. Also merges equal pieces into a better one, and takes pieces apart.</summary>
public static class GearCalls
{
    public static UserItemStorageTO GetStorage(CallContext context) => GearMapper.ShowUnworn(context.person);

    /// <summary>Changes what a hero wears, and can merge pieces or take them apart. If any part of the request fails, nothing changes.</summary>
    public static void Sync(CallContext context, HeroInventorySyncRequestTO request)
    {
        var hero = context.GetHero(request.heroId);
        var bag = new Bag(context, hero);
        bag.RemoveMisfits();
        foreach (var id in request.@out ?? []) bag.TakeOff(bag.Find(id));
        foreach (var place in request.@in ?? []) bag.PutOn(place);
        if (request.disassembleItem is { } some) Disassemble(context, bag, some);
        if (request.mergeItem is { } merge) context.Merge(bag, hero, merge.clientId, merge.uniqueId == 0 ? null : bag.Find(merge.uniqueId));
        bag.Save();
    }

    public static HeroInventoryBuyCellResponseTO BuyCell(CallContext context, HeroInventorBuyCellRequestTO request)
    {
        var hero = context.GetHero(request.heroId);
        var (bag, cell) = (new Bag(context, hero), new HeroInventoryCellPosition(request.row, request.column));
        if (!bag.grid.locked.TryGetValue(cell, out var level)) throw new RefusedException(ErrorCode.ALREADY_HAVE, "This cell is open");
        if (hero.level < level) throw new RefusedException(ErrorCode.NOT_AVAILABLE, $"The hero needs level {level} first");
        context.Pay([new Gold { count = bag.cellPrice }]);
        hero.cells.Add(Bag.GetNumber(cell));
        return new() { nextCellPrice = bag.cellPrice };
    }

    private static void Disassemble(CallContext context, Bag bag, HeroInventoryDisassembleItem request)
    {
        var worn = request.uniqueId == 0 ? null : bag.Find(request.uniqueId);
        var (item, count) = (worn?.info ?? context.FindGear(request.clientId), worn == null ? request.count : 1);
        if (item.itemType == HeroInventoryItemType.Ultimate)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Only the forge takes artifacts apart");
        if (count < 1) throw new RefusedException(ErrorCode.VALIDATION, "How many?");
        if (worn == null) context.TakeStored(item.clientId, count);
        else bag.grid.Remove(worn);
        var parts = (long)count * context.economy.gear.rarities[(int)item.rarity].spareParts;
        context.Grant([new SpareParts { count = int.CreateSaturating(parts) }]);
    }
}
