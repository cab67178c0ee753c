using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Gives rewards to players.</summary>
public static class RewardGranting
{
    /// <param name="hero">The hero whom the reward is for, if any.</param>
    public static DropItemResponseTO Grant(this CallContext context, Reward reward, OwnedHero? hero = null)
    {
        var grant = new RewardGrant(context);
        grant.Add(reward, hero);
        return grant.ToRecord();
    }

    /// <summary>
    /// Returns the reward, or its replacement <paramref name="again"/> if there is one and the player can't use all of the reward any more.
    /// </summary>
    public static Reward ChooseUseful(this CallContext context, Reward reward, Reward again)
        => again.Any() && !reward.All(item => item.HasUse(context, hero: null)) ? again : reward;

    /// <summary>Whether any of the rewards would bring the player something other than gold.</summary>
    public static bool BringsMoreThanGold(this CallContext context, IEnumerable<Reward> rewards, OwnedHero? hero)
        => rewards.Any(reward => reward.Any(item => item is not Gold && item.CountUseful(context, hero) > 0));

    /// <summary>Gives a reward once. Throws if it isn't reached yet, or was taken before.</summary>
    /// <param name="taken">The numbers of the rewards that were taken before.</param>
    public static DropItemResponseTO GrantOnce(this CallContext context, HashSet<int> taken, int number, bool isReached, Reward reward,
        OwnedHero? hero = null)
    {
        if (!isReached) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This isn't reached yet");
        if (!taken.Add(number)) throw new RefusedException(ErrorCode.ALREADY_HAVE, "This was taken before");
        return context.Grant(reward, hero);
    }
}
