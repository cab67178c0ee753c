using Server.People;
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
        foreach (var (index, pack) in player.economy.shop.packs.Index().OrderByDescending(pack => pack.Item.price.CountOf<Gold>()))
            while (pack.price.CountOf<Gold>() is > 0 and var gold && player.GetBalance(Currency.Gold) >= SpareGold + gold)
                player.Buy(Calls.Shop.Buy, new BuyFairTO { id = PackShelf.GetId(index), count = 1 });
    }
}
