using Server;
using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>Players must be able to find all packs, free uses and bargains in the game.</summary>
internal sealed class ReachRule : EconomyRule
{
    /// <summary>Sections of the market in which the game shows other things, but no packs.</summary>
    private static readonly ShopPlace[] special
        = [ShopPlace.None, ShopPlace.Merchant, ShopPlace.Offers, ShopPlace.Passes, ShopPlace.Premium, ShopPlace.Borders];

    protected override void Check()
    {
        foreach (var pack in economy.shop.packs)
            Expect(!special.Contains(pack.place), pack, $"Nobody finds a pack among the {pack.place}");
        foreach (var use in economy.freeUses.all)
            Expect(Array.TrueForAll(use.codes, code => Enum.IsDefined((FreeUse)code)), use, "The game has no button for this");
        using var server = new GameServer(new MemoryStore(), economy: economy, records: DatabaseManager.instance.sharedMatches);
        var turn = server.Begin(new Person());
        foreach (var id in economy.merchant.bargains)
            Expect(Shelf.Find(id)?.GetProduct(turn, id, 1) != null, economy.merchant, $"The market has no {id} that the merchant could sell for less",
                nameof(Merchant.bargains));
    }
}
