using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Takes free products from the market in each session. Some are available again after a few hours, and once a day this wait can be shortened.
/// </summary>
internal sealed class TakeFreeGoods : Habit
{
    public override void Follow(Player player)
    {
        foreach (var gift in player.GetProducts(ShopPlace.Today).Where(product => product.price is [])) player.Buy(gift);
        if (player.person.today.freeUses.ContainsKey((int)FreeUse.Wait)) return;
        var shortest = player.GetProducts(ShopPlace.Today).Where(product => product.waitSeconds > 0).MinBy(product => product.waitSeconds);
        if (shortest == null) return;
        var comes = shortest.waitSeconds <= player.economy.shop.hoursPerGem * 60 * 60;
        player.Take(comes ? shortest.content! : [], Calls.Rewards.UseFree, new AdVideoTO { srcId = (int)FreeUse.Wait, idx = shortest.id });
    }
}
