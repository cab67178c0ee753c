using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>What comes by itself after some time can be had at once. All such prices are reckoned here.</summary>
internal static class WaitPrices
{
    /// <param name="until">In milliseconds since 1970.</param>
    /// <returns>Nothing for what is there already.</returns>
    public static Price GetWaitPrice(this Turn turn, long until)
        => [new Gems { count = WaitPrice.GetGems((until - turn.now) / 1000.0, turn.economy.shop.hoursPerGem) }];
}
