using Server.Economy;
using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Several equal pieces become one of the next rarity.</summary>
internal static class GearMerging
{
    /// <param name="clientId">The id of the kind of piece that is merged.</param>
    /// <param name="first">
    /// A merged piece that the hero wears, and whose place the better piece takes. If null, the better piece is stored instead.
    /// </param>
    public static void Merge(this CallContext context, Bag bag, OwnedHero hero, int clientId, PlacedItem? first)
    {
        var (item, rules) = (context.FindGear(clientId), context.economy.gear);
        if (context.server.records.gear.FindNext(item) is not { } next)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "There is no better gear of this kind");
        if (first != null && first.info != item) throw new RefusedException(ErrorCode.VALIDATION, "The chosen piece is of another kind");
        var rarity = rules.rarities[(int)item.rarity];
        if (hero.level < rarity.mergeLevel) throw new RefusedException(ErrorCode.NOT_AVAILABLE, $"The hero needs level {rarity.mergeLevel} first");
        context.Pay([new Gold { count = rarity.mergeGold }]);
        TakeEqual(context, bag, item, first, rules.merged);
        context.Store(next.clientId);
        if (first != null) bag.PutOn(first.place with { clientId = next.clientId });
        context.Offer(Offers.Occasion.BetterGear, rarity: next.rarity);
    }

    /// <summary>
    /// Takes away the pieces that are merged: <paramref name="first"/>, then pieces that nobody wears, then others in the hero's bag, row by row.
    /// </summary>
    private static void TakeEqual(CallContext context, Bag bag, HeroInventoryItemInfo item, PlacedItem? first, int count)
    {
        if (first != null) bag.grid.Remove(first);
        var needed = first == null ? count : count - 1;
        var stored = int.Min(needed, context.person.gear.GetValueOrDefault(item.clientId));
        PlacedItem[] others = [.. bag.worn.Where(other => other.info == item).OrderBy(other => (other.place.row, other.place.column))
            .Take(needed - stored)];
        if (others.Length < needed - stored) throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {count} equal pieces");
        context.TakeStored(item.clientId, stored);
        foreach (var other in others) bag.grid.Remove(other);
    }
}
