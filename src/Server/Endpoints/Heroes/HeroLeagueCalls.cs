using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The leagues in which heroes meet for a week.</summary>
public static class HeroLeagueCalls
{
    public static HeroLeagueTO Get(Turn turn, BattleDropRequestTO request) => LeagueRecords.Of(turn, turn.GetHero(request.heroId));

    /// <summary>Gives what places in past weeks have brought.</summary>
    /// <param name="request">Names a hero; 0 is for all of them together.</param>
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

    /// <summary>Keeps a row of wins for its price, once today's free one is used.</summary>
    public static void KeepRow(Turn turn, HeroLeagueWinStreakRequestTO request)
    {
        turn.GetHero(request.heroId).row.Keep(request.gameId);
        turn.Pay(turn.economy.freeUses.Find(FreeUse.Row).further!);
    }
}
