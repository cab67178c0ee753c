using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys the gold missing for the favourite hero's next level, and then that level, if there are enough spare gems.</summary>
internal sealed class BuyMissingGold : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        if (player.heroes.FirstOrDefault() is not { } favourite || ImproveHeroes.FindPrice(player, favourite) is not { } price) return;
        var missing = price - player.GetBalance(Currency.Gold);
        if (missing <= 0 || player.CountSpareGems() < MissingGoldPrice.GetGems(missing, player.economy.shop.goldRates)) return;
        player.Buy(Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = missing });
        player.Buy(Calls.Heroes.LevelUp, new IdTO { id = favourite.clientId });
    }
}
