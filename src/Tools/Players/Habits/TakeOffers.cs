using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes what is offered for free, and buys the rest when there is more money than the next improvements need.</summary>
internal sealed class TakeOffers : Habit
{
    private const int SpareGold = 1000, SpareGems = 200;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        while (FindNext(player) is { } good) player.Buy(Calls.Shop.Buy, new BuyFairTO { id = good.fairId });
    }

    private static OfferItemTO? FindNext(Player player)
    {
        var open = player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)ProfileRequestMask.Offers }).offers!.items!.Where(offer => offer.purchasable);
        var contents = player.Call(Calls.Shop.GetPurchases).offers!;
        return open.Select(offer => Array.Find(contents, content => content.id == offer.id)!.items![0]).FirstOrDefault(good => CanSpare(player, good));
    }

    private static bool CanSpare(Player player, OfferItemTO good)
        => good.priceGems is { } gems ? player.GetBalance(Currency.Gems) >= gems + SpareGems
            : good.priceGold is 0 || player.GetBalance(Currency.Gold) >= good.priceGold + SpareGold;
}
