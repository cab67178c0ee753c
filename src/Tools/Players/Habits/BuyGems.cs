using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Exchanges surplus gold for gems.</summary>
internal sealed class BuyGems : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var pack in player.GetProducts(MarketSection.Gems).OrderByDescending(pack => pack.price![0].currency.count))
            while (player.GetBalance(Currency.Gold) >= GoldForLevel + pack.price![0].currency.count) player.Buy(pack);
    }
}
