using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Hundredths of the price of the next level of the player's best hero, shown and given as gold. So a rare reward stays valuable, however far the
/// player is.
/// </summary>
public sealed class LevelShare : Belonging
{
    /// <summary>Shown as if the level cost 100 gold, since the player isn't known here.</summary>
    public override CargoTO Show(int hero = 0) => GiftTable.Make(Currency.Gold, count);

    /// <summary>A reward as the player gets it: all of its gold together, including the value of these shares.</summary>
    internal static Reward ToGold(Turn turn, Reward reward)
    {
        var price = turn.economy.heroes.GetNextPrice(turn.person);
        if (price == 0 || !reward.OfType<LevelShare>().Any()) return reward;
        var gold = reward.CountOf<Gold>() + reward.OfType<LevelShare>().Sum(share => (long)share.GetGold(price));
        return [new Gold { count = int.CreateSaturating(gold) }, .. reward.Where(some => some is not (Gold or LevelShare))];
    }

    internal override void Give(Loot loot, OwnedHero? hero)
        => loot.Add(new Gold { count = GetGold(loot.turn.economy.heroes.GetNextPrice(loot.turn.person)) });

    /// <param name="price">The price of that level.</param>
    private int GetGold(int price) => int.CreateSaturating((long)count * price / 100);
}
