using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys from the merchant what isn't needed for something else: a new card before all.</summary>
internal sealed class VisitMerchant : Habit
{
    private const int SpareGold = 1000, SpareGems = 120;

    public override void Follow(Player player)
    {
        if (!player.isEvening || player.person.merchant.number == 0) return;
        var goods = player.Call(Calls.Shop.GetMerchant).items!.SelectMany(merchant => merchant.categories!).SelectMany(category => category.items!);
        foreach (var thing in goods.Where(thing => thing.count != 0).OrderByDescending(thing => thing.priceGold))
            if (player.GetBalance(Currency.Gold) >= Keep(thing.priceGold, SpareGold) && player.GetBalance(Currency.Gems) >= Keep(thing.priceGems, SpareGems))
                player.Buy(Calls.Shop.Buy, new BuyFairTO { id = thing.fairId, count = 1 });
    }

    private static int Keep(int price, int spare) => price > 0 ? price + spare : 0;
}
