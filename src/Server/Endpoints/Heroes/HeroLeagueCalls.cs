using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The weekly leagues of heroes.</summary>
public static class HeroLeagueCalls
{
    public static HeroLeagueTO Get(CallContext context, BattleDropRequestTO request) => HeroLeagueMapper.Of(context, context.GetHero(request.heroId));

    /// <summary>Gives the prizes for places in past weeks.</summary>
    /// <param name="request">Contains the hero's number; 0 for all heroes.</param>
    public static DropItemResponseListTO TakePrizes(CallContext context, SeasonHeroRewardTO request)
    {
        var grant = new RewardGrant(context);
        foreach (var hero in context.person.heroes.Where(hero => request.heroId == 0 || hero.clientId == request.heroId))
        {
            foreach (var end in hero.leagueEnds) grant.Add(context.economy.heroLeagues.GetPrize(end.league, end.place));
            hero.leagueEnds.Clear();
        }
        return new() { drops = grant.ToDrops() };
    }

    /// <summary>Restores the row of wins that a hero's last defeat has ended, for a price.</summary>
    public static void RestoreWinStreak(CallContext context, HeroLeagueWinStreakRequestTO request)
    {
        context.GetHero(request.heroId).row.Keep(request.gameId);
        context.Pay(context.economy.freeUses.Find(FreeUse.Row).further!);
    }
}
