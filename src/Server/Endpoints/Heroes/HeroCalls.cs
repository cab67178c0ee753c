using Server.People;
using VL2.ServerApi;
using static Server.Economy.Offers;

namespace Server.Endpoints;

/// <summary>Buys, chooses and improves heroes, and gives the rewards on their roads.</summary>
public static class HeroCalls
{
    /// <summary>Lets a hero join for a price, before the player has reached the necessary level.</summary>
    public static BuyHeroResponseTO Buy(CallContext context, BuyHeroTO request)
    {
        if (Array.Find(context.economy.heroes.all, hero => hero.clientId == request.heroId) is not { } hero)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such hero");
        if (context.person.FindHero(request.heroId) != null)
            throw new RefusedException(ErrorCode.ALREADY_HAVE, "The player already has this hero");
        if (hero.onlyInEvents) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This hero can only be won in events");
        context.Pay(context.economy.shop.store.hero);
        context.Grant([new Hero { id = request.heroId }]);
        return Choose(context, request.heroId);
    }

    public static BuyHeroResponseTO Choose(CallContext context, SetSkinTO request) => Choose(context, request.heroId);

    public static DropItemResponseTO LevelUp(CallContext context, IdTO request)
    {
        var (hero, rules) = (context.GetHero(request.id), context.economy.heroes);
        if (hero.level >= rules.topLevel) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        var level = rules.levels[hero.level - 1];
        if (hero.GetRank(rules) < level.rank)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, $"The hero needs rank {level.rank} first");
        if (hero.souls < level.souls) throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {level.souls} souls");
        context.Pay([new Gold { count = level.gold }]);
        hero.souls -= level.souls;
        hero.level++;
        context.Offer(Occasion.HeroLevel, hero);
        return context.Grant(level.reward, hero);
    }

    /// <summary>Teaches a hero the next level of a skill in their skill tree.</summary>
    public static void Learn(CallContext context, CraftPassiveSkillTO request)
    {
        var hero = context.GetHero(request.heroId);
        var tree = context.server.rulebook.GetTree(hero.clientId);
        var skill = tree.Find(request.skillId) ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The hero has no such skill");
        var level = skill.GetLevel(hero);
        if (level >= skill.prices.Length) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        if (request.skillLevel != level + 1) throw new RefusedException(ErrorCode.VALIDATION, $"Level {level + 1} comes next");
        if (!tree.IsOpen(hero, skill)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Other skills have to be learned before this one");
        if (tree.CountPoints(hero) < skill.prices[level])
            throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {skill.prices[level]} of the hero's points");
        hero.learned[skill.id] = level + 1;
    }

    public static HeroTrophyRoadClaimRewardTO TakeRoadReward(CallContext context, HeroTrophyRoadClaimRewardRequestTO request)
    {
        var hero = context.GetHero(request.heroId);
        return new HeroTrophyRoadClaimRewardTO
        {
            drops = [.. (request.stepIndex ?? []).Select(step => HeroRoad.Take(context, hero, request.rank, step, request.withPass))],
        };
    }

    /// <summary>Takes all rewards that wait on the road of one hero, or of all heroes if there is no request.</summary>
    public static DropItemResponseListTO TakeAllRoadRewards(CallContext context, IdTO? request = null)
    {
        var grant = new RewardGrant(context);
        OwnedHero[] heroes = request == null ? [.. context.person.heroes] : [context.GetHero(request.id)];
        foreach (var hero in heroes) HeroRoad.TakeAll(context, hero, grant);
        return new() { drops = grant.ToDrops() };
    }

    internal static OwnedHero GetHero(this CallContext context, long clientId)
        => context.person.FindHero(clientId) ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The player doesn't have this hero");

    private static BuyHeroResponseTO Choose(CallContext context, int clientId)
    {
        var hero = context.GetHero(clientId);
        context.person.chosenHero = clientId;
        return new BuyHeroResponseTO
        {
            gold = context.person.balance.GetValueOrDefault(Currency.Gold),
            gems = context.person.balance.GetValueOrDefault(Currency.Gems),
            item = HeroMapper.Of(context, hero),
        };
    }
}
