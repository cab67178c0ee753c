using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Gold that grows with the player's progress. The count is a percentage of the price for the next level of their best hero.</summary>
public sealed class LevelShare : Belonging
{
    /// <summary>Shown as if the level cost 100 gold, since the player isn't known here.</summary>
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(Currency.Gold, count);

    /// <summary>Turns the level shares of a reward into gold, and adds them to its other gold.</summary>
    internal static Reward ToGold(CallContext context, Reward reward)
    {
        var price = context.economy.heroes.GetNextPrice(context.person);
        if (price == 0 || !reward.OfType<LevelShare>().Any()) return reward;
        var gold = reward.CountOf<Gold>() + reward.OfType<LevelShare>().Sum(share => (long)share.GetGold(price));
        return [new Gold { count = int.CreateSaturating(gold) }, .. reward.Where(item => item is not (Gold or LevelShare))];
    }

    internal override void Give(RewardGrant grant, OwnedHero? hero)
        => grant.Add(new Gold { count = GetGold(grant.context.economy.heroes.GetNextPrice(grant.context.person)) });

    /// <param name="price">The price for the next level of the player's best hero.</param>
    private int GetGold(int price) => int.CreateSaturating((long)count * price / 100);
}
