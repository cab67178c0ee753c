using Server.Economy;
using Server.Store;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The weekly league, in which each hero collects tokens, and takes a place among the same heroes of other players.</summary>
internal static class HeroLeague
{
    public static bool Counts(CallContext context, HistoryItem match)
        => match.matcher != (int)BattleType.Campaign && context.person.HasOpened(context.economy, FeatureId.HeroLeagues);

    /// <param name="isFought">Whether the match brings tokens. A defeat ends the hero's wins in a row in any case.</param>
    public static BattleDropTO.HeroLeagueTokenDetailsTO Add(CallContext context, OwnedHero hero, HistoryItem match, bool won, bool isFought)
    {
        if (won) hero.row.Win();
        else hero.row.Lose(match.matchId);
        if (!isFought) return new();
        var rules = context.economy.heroLeagues;
        var details = new BattleDropTO.HeroLeagueTokenDetailsTO
        {
            tokensBase = won ? rules.winTokens : rules.defeatTokens, tokensWinStreak = won ? rules.GetRowTokens(hero.row.wins) : 0,
            tokensWinMode = won ? rules.opponentTokens * CountFurtherOpponents(match) : 0,
        };
        Collect(context, hero, details.tokensBase + details.tokensWinStreak + details.tokensWinMode, won);
        if (won && hero.row.wins % rules.winsToRise == 0) Promote(context, hero);
        return details;
    }

    /// <summary>Ends past weeks for all of the player's heroes. The prizes wait until the player takes them.</summary>
    public static void EndWeeks(CallContext context)
    {
        foreach (var hero in context.person.heroes)
        {
            if (hero.league is not { } league || league.week >= GetWeek(context)) continue;
            var end = Calendar.GetBegin(Calendar.GetFirstDay(league.week + 1, context.economy.heroLeagues.days));
            var place = GetStandings(context, hero, end).FindPlace(context.person.id);
            hero.leagueEnds.Add(new LeagueEnd { week = league.week, league = league.league, place = place, tokens = league.tokens });
            if (place == 1) context.AwardTrophies(context.economy.heroLeagues.honour);
            hero.league = null;
        }
    }

    /// <summary>The seats at the hero's table, or at the table that the hero would join.</summary>
    public static ContestSeat[] GetStandings(CallContext context, OwnedHero hero, long now)
        => Standings.Get(context.server, GetFormat(context.economy, hero.league?.week ?? GetWeek(context)), FindTable(context, hero), now,
            hero.league == null ? null : Describe(context.person, hero.league));

    public static ContestFormat GetFormat(EconomyData economy, int week)
    {
        var rules = economy.heroLeagues;
        return new(rules, Calendar.GetFirstDay(week, rules.days), rules.days,
            (_, row) => row > 0 ? rules.winTokens + rules.GetRowTokens(row) : rules.defeatTokens);
    }

    /// <summary>The league in which the hero plays this week, from 0.</summary>
    public static int GetLeague(CallContext context, OwnedHero hero) => hero.league?.league ?? context.economy.heroLeagues.GetLeague(hero.eloRating);

    public static int GetWeek(CallContext context) => Calendar.GetPeriod(Calendar.GetDay(context.now), context.economy.heroLeagues.days);

    /// <summary>The number of opponents after the first. A team of opponents counts as one.</summary>
    private static int CountFurtherOpponents(HistoryItem match) => match.mode == (int)Mode.COOP ? 0 : match.players!.Length - 2;

    private static void Collect(CallContext context, OwnedHero hero, int tokens, bool won)
    {
        var isNew = hero.league == null;
        var league = hero.league ??= new HeroLeagueProgress { week = GetWeek(context), league = GetLeague(context, hero) };
        league.tokens += tokens;
        league.since = context.now;
        if (won) league.wins++;
        if (isNew) Join(context, hero, league);
        else context.server.contestStore.Take(FindTable(context, hero), Describe(context.person, league));
    }

    /// <summary>Promotes a hero to the next league in the middle of the week. The hero keeps their tokens.</summary>
    private static void Promote(CallContext context, OwnedHero hero)
    {
        var league = hero.league!;
        if (league.league + 1 >= context.economy.heroLeagues.leagues.Length) return;
        context.server.contestStore.Leave(FindTable(context, hero), context.person.id);
        league.league++;
        league.hasRisen = true;
        Join(context, hero, league);
    }

    private static void Join(CallContext context, OwnedHero hero, HeroLeagueProgress league) => league.table = context.server.contestStore.Join(
        league.week, hero.clientId, league.league, context.economy.heroLeagues.places, Describe(context.person, league)).number;

    private static ContestGroup FindTable(CallContext context, OwnedHero hero) => hero.league is { } league
        ? new(league.week, hero.clientId, league.league, league.table)
        : context.server.contestStore.FindFree(GetWeek(context), hero.clientId, GetLeague(context, hero), context.economy.heroLeagues.places);

    private static ContestSeat Describe(Person person, HeroLeagueProgress league)
        => Standings.Describe(person, league.tokens, league.since, league.hasRisen);
}
