using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Changes gold that nothing needs into gems.</summary>
internal sealed class ChangeGold : Habit
{
    /// <summary>More than this isn't needed for the next level.</summary>
    private const int SpareGold = 2000;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        var packs = player.Call(Calls.Shop.GetPurchases).offers!.SelectMany(offer => offer.items!).Where(pack => pack.priceGold > 0);
        foreach (var pack in packs.OrderByDescending(pack => pack.priceGold))
            while (player.GetBalance(Currency.Gold) >= SpareGold + pack.priceGold) player.Buy(Calls.Shop.Buy, new BuyFairTO { id = pack.fairId, count = 1 });
    }
}
