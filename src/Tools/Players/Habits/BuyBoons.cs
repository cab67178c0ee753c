using KX.Engine;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys premium and the gold mine with spare gems. Premium only pays off for players who open many chests.</summary>
internal sealed class BuyBoons : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    private const int MatchesForPremium = 8;

    public override void Follow(Player player)
    {
        var (shop, person) = (player.economy.shop, player.person);
        if (player.kind.matches >= MatchesForPremium && !person.premium.IsRunning(player.server.clock.GetUnixTime()))
            Buy(player, shop.premium.price, BoonShelf.Premium);
        if (person.mine.IsEmpty()) Buy(player, shop.mine.price, BoonShelf.Mine);
    }

    private static void Buy(Player player, Price price, long product)
    {
        if (player.CountSpareGems() >= price.CountOf<Gems>()) player.Buy(Calls.Shop.Buy, new BuyFairTO { id = product });
    }
}
