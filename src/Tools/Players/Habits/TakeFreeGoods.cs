using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes what is free at the market, whenever they look. Some of it comes again within hours.</summary>
internal sealed class TakeFreeGoods : Habit
{
    public override void Follow(Player player)
    {
        foreach (var gift in player.GetProducts(ShopPlace.Today).Where(product => product.price is [])) player.Buy(gift);
    }
}
