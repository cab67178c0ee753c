using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys from the merchant with spare money, new cards first.</summary>
internal sealed class VisitMerchant : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    private const int SpareGold = 1000, SpareGems = 120;

    public override void Follow(Player player)
    {
        if (!player.isEvening || player.person.merchant.number == 0) return;
        foreach (var thing in player.GetProducts(MarketSection.Merchant).OrderByDescending(thing => thing.content![0].card != null))
            if (player.CanSpare(thing, SpareGold, SpareGems) && player.IsStillForSale(thing.id)) player.Buy(thing);
    }
}
