using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes free offers, and buys others if enough money is left afterwards.</summary>
internal sealed class TakeOffers : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    private const int SpareGold = 1000, SpareGems = 200;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        while (FindNext(player) is { } product) player.Buy(product);
    }

    private static ProductTO? FindNext(Player player)
    {
        var open = player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)ProfileRequestMask.Offers }).offers!.items!.Where(offer =>
            offer.purchasable);
        var choices = player.GetProducts(MarketSection.Offers).ToLookup(product => product.offer);
        return open.Select(offer => choices[offer.id].First()).FirstOrDefault(good => player.CanSpare(good, SpareGold, SpareGems));
    }
}
