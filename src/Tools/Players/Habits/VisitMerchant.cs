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
        foreach (var product in player.GetProducts(MarketSection.Merchant).OrderByDescending(product => product.content![0].card != null))
            if (player.CanSpare(product, SpareGold, SpareGems) && player.IsStillForSale(product.id)) player.Buy(product);
    }
}
