using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Buys the player's favourite among the missing heroes as soon as there are enough gems. Players who buy season passes don't buy heroes.
/// </summary>
internal sealed class BuyHeroes : Habit
{
    public override void Follow(Player player)
    {
        if (player.kind.buysPass || player.GetBalance(Currency.Gems) < player.economy.shop.store.hero.CountOf<Gems>()) return;
        var missing = player.favourites.FirstOrDefault(hero => player.person.FindHero(hero) == null);
        if (missing != 0) player.Buy(Calls.Heroes.Buy, new BuyHeroTO { heroId = missing });
    }
}
