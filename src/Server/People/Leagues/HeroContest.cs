using Server.Economy;
using Server.Store;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The weekly league, in which each hero collects tokens, and takes a place among the same heroes of other players.</summary>
internal static class HeroContest
{
    public static bool Counts(Turn turn, HistoryItem match)
        => match.matcher != (int)BattleType.Campaign && turn.person.HasOpened(turn.economy, FeatureId.HeroLeagues);

    /// <param name="isFought">Whether the match brings tokens. A defeat ends the hero's wins in a row in any case.</param>
    public static BattleDropTO.HeroLeagueTokenDetailsTO Add(Turn turn, OwnedHero hero, HistoryItem match, bool won, bool isFought)
    {
        if (won) hero.row.Win();
        else hero.row.Lose(match.matchId);
        if (!isFought) return new();
        var rules = turn.economy.heroLeagues;
        var details = new BattleDropTO.HeroLeagueTokenDetailsTO
        {
            tokensBase = won ? rules.winTokens : rules.defeatTokens, tokensWinStreak = won ? rules.GetRowTokens(hero.row.wins) : 0,
            tokensWinMode = won ? rules.opponentTokens * CountFurtherOpponents(match) : 0,
        };
        Collect(turn, hero, details.tokensBase + details.tokensWinStreak + details.tokensWinMode, won);
        if (won && hero.row.wins % rules.winsToRise == 0) Rise(turn, hero);
        return details;
    }

    /// <summary>Ends past weeks for all of the player's heroes. The prizes wait until the player takes them.</summary>
    public static void EndWeeks(Turn turn)
    {
        foreach (var hero in turn.person.heroes)
        {
            if (hero.league is not { } league || league.week >= GetWeek(turn)) continue;
            var end = Calendar.GetBegin(Calendar.GetFirstDay(league.week + 1, turn.economy.heroLeagues.days));
            var place = GetStandings(turn, hero, end).FindPlace(turn.person.id);
            hero.leagueEnds.Add(new LeagueEnd { week = league.week, league = league.league, place = place, tokens = league.tokens });
            if (place == 1) turn.Honour(turn.economy.heroLeagues.honour);
            hero.league = null;
        }
    }

    /// <summary>The seats at the hero's table, or at the table that the hero would join.</summary>
    public static Seat[] GetStandings(Turn turn, OwnedHero hero, long now)
        => Standings.Get(turn.server, GetCourse(turn.economy, hero.league?.week ?? GetWeek(turn)), FindTable(turn, hero), now,
            hero.league == null ? null : Describe(turn.person, hero.league));

    public static Course GetCourse(EconomyData economy, int week)
    {
        var rules = economy.heroLeagues;
        return new(rules, Calendar.GetFirstDay(week, rules.days), rules.days,
            (_, row) => row > 0 ? rules.winTokens + rules.GetRowTokens(row) : rules.defeatTokens);
    }

    /// <summary>The league in which the hero plays this week, from 0.</summary>
    public static int GetLeague(Turn turn, OwnedHero hero) => hero.league?.league ?? turn.economy.heroLeagues.GetLeague(hero.eloRating);

    public static int GetWeek(Turn turn) => Calendar.GetPeriod(Calendar.GetDay(turn.now), turn.economy.heroLeagues.days);

    /// <summary>The number of opponents after the first. A team of opponents counts as one.</summary>
    private static int CountFurtherOpponents(HistoryItem match) => match.mode == (int)Mode.COOP ? 0 : match.players!.Length - 2;

    private static void Collect(Turn turn, OwnedHero hero, int tokens, bool won)
    {
        var isNew = hero.league == null;
        var league = hero.league ??= new LeagueWeek { week = GetWeek(turn), league = GetLeague(turn, hero) };
        league.tokens += tokens;
        league.since = turn.now;
        if (won) league.wins++;
        if (isNew) Join(turn, hero, league);
        else turn.server.seats.Take(FindTable(turn, hero), Describe(turn.person, league));
    }

    /// <summary>Promotes a hero to the next league in the middle of the week. The hero keeps their tokens.</summary>
    private static void Rise(Turn turn, OwnedHero hero)
    {
        var league = hero.league!;
        if (league.league + 1 >= turn.economy.heroLeagues.leagues.Length) return;
        turn.server.seats.Leave(FindTable(turn, hero), turn.person.id);
        league.league++;
        league.hasRisen = true;
        Join(turn, hero, league);
    }

    private static void Join(Turn turn, OwnedHero hero, LeagueWeek league) => league.table = turn.server.seats.Join(
        league.week, hero.clientId, league.league, turn.economy.heroLeagues.places, Describe(turn.person, league)).number;

    private static SeatTable FindTable(Turn turn, OwnedHero hero) => hero.league is { } league
        ? new(league.week, hero.clientId, league.league, league.table)
        : turn.server.seats.FindFree(GetWeek(turn), hero.clientId, GetLeague(turn, hero), turn.economy.heroLeagues.places);

    private static Seat Describe(Person person, LeagueWeek league)
        => Standings.Describe(person, league.tokens, league.since, league.hasRisen);
}
