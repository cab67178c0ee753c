using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Hundredths of what the next level of somebody's best hero costs, shown and given as gold. So what is rare is worth having, however far they are.
/// </summary>
public sealed class LevelShare : Belonging
{
    /// <summary>As if the level cost 100 gold: whoever knows the person shows them what it is worth to them.</summary>
    public override CargoTO Show(int hero = 0) => GiftTable.Make(Currency.Gold, count);

    /// <summary>A reward as somebody gets it: all gold in it together, with what these shares are worth to them.</summary>
    internal static Reward ToGold(Turn turn, Reward reward)
    {
        var price = turn.economy.heroes.GetNextPrice(turn.person);
        if (price == 0 || !reward.OfType<LevelShare>().Any()) return reward;
        var gold = reward.CountOf<Gold>() + reward.OfType<LevelShare>().Sum(share => (long)share.GetGold(price));
        return [new Gold { count = int.CreateSaturating(gold) }, .. reward.Where(some => some is not (Gold or LevelShare))];
    }

    internal override void Give(Loot loot, OwnedHero? hero)
        => loot.Add(new Gold { count = GetGold(loot.turn.economy.heroes.GetNextPrice(loot.turn.person)) });

    /// <param name="price">What that level costs.</param>
    private int GetGold(int price) => int.CreateSaturating((long)count * price / 100);
}
