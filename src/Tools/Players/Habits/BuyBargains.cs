using Server.Economy;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Spends gold on the products of the day, and spare gems on a chest.</summary>
internal sealed class BuyBargains : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        BuyOfToday(player);
        BuyChest(player);
    }

    private static void BuyOfToday(Player player)
    {
        foreach (var slot in player.GetProducts(MarketSection.Today))
            if (slot.price is [var price, ..] && IsGold(price) && player.GetBalance(Currency.Gold) >= GoldForLevel && player.IsStillForSale(slot.id))
                player.Buy(slot);
    }

    private static bool IsGold(CostTO cost) => cost.currency.clientId == (int)Currency.Gold;

    /// <summary>Buys the best kind of chest if there are enough spare gems.</summary>
    private static void BuyChest(Player player)
    {
        if (player.CountSpareGems() < player.economy.chests.Get(ChestKind.Coffer).gems) return;
        player.Buy(player.GetProducts(MarketSection.Chests).First(chest => chest.content![0].chest!.id == (int)ChestKind.Coffer));
    }
}
