using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The weekly leagues of heroes.</summary>
public static class HeroLeagueCalls
{
    public static HeroLeagueTO Get(Turn turn, BattleDropRequestTO request) => LeagueRecords.Of(turn, turn.GetHero(request.heroId));

    /// <summary>Gives the prizes for places in past weeks.</summary>
    /// <param name="request">Contains the hero's number; 0 for all heroes.</param>
    public static DropItemResponseListTO TakePrizes(Turn turn, SeasonHeroRewardTO request)
    {
        var loot = new Loot(turn);
        foreach (var hero in turn.person.heroes.Where(hero => request.heroId == 0 || hero.clientId == request.heroId))
        {
            foreach (var end in hero.leagueEnds) loot.Add(turn.economy.heroLeagues.GetPrize(end.league, end.place));
            hero.leagueEnds.Clear();
        }
        return new() { drops = loot.ToDrops() };
    }

    /// <summary>Restores the row of wins that a hero's last defeat has ended, for a price.</summary>
    public static void KeepRow(Turn turn, HeroLeagueWinStreakRequestTO request)
    {
        turn.GetHero(request.heroId).row.Keep(request.gameId);
        turn.Pay(turn.economy.freeUses.Find(FreeUse.Row).further!);
    }
}
