using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Takes the free products of the market. Some of them return after a few hours. Once a day, the player can shorten such a wait for free.
/// </summary>
internal sealed class TakeFreeGoods : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        foreach (var gift in player.GetProducts(MarketSection.Today).Where(product => product.price is [])) player.Buy(gift);
        if (player.person.today.freeUses.ContainsKey((int)FreeUse.Wait)) return;
        var shortest = player.GetProducts(MarketSection.Today).Where(product => product.waitSeconds > 0).MinBy(product => product.waitSeconds);
        if (shortest == null) return;
        var comes = shortest.waitSeconds <= player.economy.shop.hoursPerGem * 60 * 60;
        player.Take(comes ? shortest.content! : [], Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = (int)FreeUse.Wait, idx = shortest.id });
    }
}
