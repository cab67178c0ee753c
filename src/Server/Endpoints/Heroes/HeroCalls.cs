using Server.People;
using VL2.ServerApi;
using static Server.Economy.Offers;

namespace Server.Endpoints;

/// <summary>Buys, chooses and improves heroes, and gives the rewards on their roads.</summary>
public static class HeroCalls
{
    /// <summary>Lets a hero join for a price, before the player has reached the necessary level.</summary>
    public static BuyHeroResponseTO Buy(Turn turn, BuyHeroTO request)
    {
        if (Array.Find(turn.economy.heroes.all, hero => hero.clientId == request.heroId) is not { } hero)
            throw new Refusal(ErrorCode.NOT_FOUND, "There is no such hero");
        if (turn.person.FindHero(request.heroId) != null)
            throw new Refusal(ErrorCode.ALREADY_HAVE, "This hero has joined before");
        if (hero.onlyInEvents) throw new Refusal(ErrorCode.NOT_AVAILABLE, "This hero can only be won in events");
        turn.Pay(turn.economy.shop.store.hero);
        turn.Grant([new Hero { id = request.heroId }]);
        return Choose(turn, request.heroId);
    }

    public static BuyHeroResponseTO Choose(Turn turn, SetSkinTO request) => Choose(turn, request.heroId);

    public static DropItemResponseTO LevelUp(Turn turn, IdTO request)
    {
        var (hero, rules) = (turn.GetHero(request.id), turn.economy.heroes);
        if (hero.level >= rules.topLevel) throw new Refusal(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        var level = rules.levels[hero.level - 1];
        if (hero.GetRank(rules) < level.rank)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, $"The hero needs rank {level.rank} first");
        if (hero.souls < level.souls) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {level.souls} souls");
        turn.Pay([new Gold { count = level.gold }]);
        hero.souls -= level.souls;
        hero.level++;
        turn.Offer(Occasion.HeroLevel, hero);
        return turn.Grant(level.reward, hero);
    }

    /// <summary>Teaches a hero the next level of a skill in their skill tree.</summary>
    public static void Learn(Turn turn, CraftPassiveSkillTO request)
    {
        var hero = turn.GetHero(request.heroId);
        var tree = turn.server.rulebook.GetTree(hero.clientId);
        var skill = tree.Find(request.skillId) ?? throw new Refusal(ErrorCode.NOT_FOUND, "The hero has no such skill");
        var level = skill.GetLevel(hero);
        if (level >= skill.prices.Length) throw new Refusal(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        if (request.skillLevel != level + 1) throw new Refusal(ErrorCode.VALIDATION, $"Level {level + 1} comes next");
        if (!tree.IsOpen(hero, skill)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Other skills lead to this one");
        if (tree.CountPoints(hero) < skill.prices[level])
            throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {skill.prices[level]} of the hero's points");
        hero.learned[skill.id] = level + 1;
    }

    public static HeroTrophyRoadClaimRewardTO TakeRoad(Turn turn, HeroTrophyRoadClaimRewardRequestTO request)
    {
        var hero = turn.GetHero(request.heroId);
        return new HeroTrophyRoadClaimRewardTO
        {
            drops = [.. (request.stepIndex ?? []).Select(step => HeroRoad.Take(turn, hero, request.rank, step, request.withPass))],
        };
    }

    /// <summary>Takes all rewards that wait on the road of one hero, or of all heroes if there is no request.</summary>
    public static DropItemResponseListTO TakeAllOfRoads(Turn turn, IdTO? request = null)
    {
        var loot = new Loot(turn);
        OwnedHero[] heroes = request == null ? [.. turn.person.heroes] : [turn.GetHero(request.id)];
        foreach (var hero in heroes) HeroRoad.TakeAll(turn, hero, loot);
        return new() { drops = loot.ToDrops() };
    }

    internal static OwnedHero GetHero(this Turn turn, long clientId)
        => turn.person.FindHero(clientId) ?? throw new Refusal(ErrorCode.NOT_FOUND, "This hero hasn't joined");

    private static BuyHeroResponseTO Choose(Turn turn, int clientId)
    {
        var hero = turn.GetHero(clientId);
        turn.person.chosenHero = clientId;
        return new BuyHeroResponseTO
        {
            gold = turn.person.balance.GetValueOrDefault(Currency.Gold),
            gems = turn.person.balance.GetValueOrDefault(Currency.Gems),
            item = HeroRecords.Of(turn, hero),
        };
    }
}
