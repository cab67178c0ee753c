using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Calculates the prices for skipping a wait.</summary>
internal static class WaitPrices
{
    /// <param name="until">In milliseconds since 1970.</param>
    /// <returns>Empty if the wait is over.</returns>
    public static Price GetWaitPrice(this CallContext context, long until)
        => [new Gems { count = WaitPrice.GetGems((until - context.now) / 1000.0, context.economy.shop.hoursPerGem) }];
}
