using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Calculates the prices for skipping a wait.</summary>
internal static class WaitPrices
{
    /// <param name="until">In milliseconds since 1970.</param>
    /// <returns>Empty if the wait is over.</returns>
    public static Price GetWaitPrice(this Turn turn, long until)
        => [new Gems { count = WaitPrice.GetGems((until - turn.now) / 1000.0, turn.economy.shop.hoursPerGem) }];
}
