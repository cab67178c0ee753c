using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys the season's pass.</summary>
internal sealed class BuyPass : Habit
{
    public override void Follow(Player player)
    {
        if (!player.kind.buysPass || player.person.season.hasPass
            || player.GetBalance(Currency.Gems) < player.economy.shop.store.pass.CountOf<Gems>()) return;
        player.Buy(player.GetProducts(ShopPlace.Passes).First());
    }
}
