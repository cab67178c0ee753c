using Server;
using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>Players must be able to find all packs, free uses and bargains in the game.</summary>
internal sealed class ReachableProductsValidator : EconomyValidator
{
    /// <summary>Sections of the market in which the game shows other things, but no packs.</summary>
    private static readonly MarketSection[] special
        = [MarketSection.None, MarketSection.Merchant, MarketSection.Offers, MarketSection.Passes, MarketSection.Premium, MarketSection.Borders];

    protected override void Check()
    {
        foreach (var pack in economy.shop.packs)
            Expect(!special.Contains(pack.place), pack, $"The game doesn't show packs in the section {pack.place} of the market");
        foreach (var use in economy.freeUses.all)
            Expect(Array.TrueForAll(use.codes, code => Enum.IsDefined((FreeUse)code)), use, "The game has no button for this");
        using var server = new GameServer(new MemoryStore(), economy: economy, records: DatabaseManager.instance.sharedMatches);
        var context = server.Begin(new Person());
        foreach (var id in economy.merchant.bargains)
            Expect(Shelf.Find(id)?.GetProduct(context, id, 1) != null, economy.merchant,
                $"The market has no {id} that the merchant could sell for less", nameof(Merchant.bargains));
    }
}
