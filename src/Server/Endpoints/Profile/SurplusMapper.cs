using System.Runtime.CompilerServices;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>
/// Tells the client which things this player would get as gold. Lists of rewards are the same for all players, so they can't show this.
/// </summary>
internal static class SurplusMapper
{
    private static readonly ConditionalWeakTable<EconomyData, (string key, Belonging some, int hero)[]> shared = [];

    public static SurplusTO Of(CallContext context)
    {
        var surplus = new SurplusTO { gold = [] };
        foreach (var (key, item, hero) in shared.GetValue(context.economy, economy => [.. GetShared(economy).DistinctBy(thing => thing.key)]))
        {
            var owner = context.person.FindHero(hero);
            var isWithinReach = hero == 0 || owner != null;
            if (isWithinReach && item.CountUseful(context, owner) == 0) surplus.gold[key] = item.GetGold(context).count / item.count;
        }
        return surplus;
    }

    private static IEnumerable<(string key, Belonging some, int hero)> GetShared(EconomyData economy)
    {
        var steps = economy.heroes.road.SelectMany(rank => rank.steps).ToArray();
        return
        [
            .. from hero in economy.heroes.all from step in steps from thing in Name([.. step.free, .. step.pass], hero.clientId) select thing,
            .. economy.ratings.road.SelectMany(step => Name([.. step.reward, .. step.again])),
            .. economy.seasonPass.levels.SelectMany(level => Name([.. level.free, .. level.pass])),
            .. economy.accountTree.parts.SelectMany(skillTier => Name(skillTier.tier.reward)),
            .. economy.campaign.stars.SelectMany(medal => Name(medal)),
            .. economy.campaign.souvenirs.SelectMany(souvenir => Name(souvenir.things)),
            .. economy.campaign.treasures.SelectMany(treasure => treasure.rewards.SelectMany(reward => Name(reward))),
            .. economy.chests.all.SelectMany(chest => Name([.. chest.content, new Copies { count = chest.copies }])),
        ];
    }

    private static IEnumerable<(string key, Belonging some, int hero)> Name(IEnumerable<Belonging> things, int hero = 0)
        => from item in things where item is not Gold && item.count > 0 select (GiftKinds.GetKey(item.Show(hero)), item, hero);
}
