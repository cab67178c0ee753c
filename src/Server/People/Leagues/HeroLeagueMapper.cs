using Server.Store;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace Server.People;

/// <summary>Describes a hero's place in the weekly league to the client.</summary>
internal static class HeroLeagueMapper
{
    /// <summary>The hero's league, with everybody at their table.</summary>
    public static HeroLeagueTO Of(CallContext context, OwnedHero hero)
    {
        var seats = HeroLeague.GetStandings(context, hero, context.now);
        return Show(context, hero, [.. seats.Index().Select(seat => Show(context, hero, seat.Item, seat.Index + 1))]);
    }

    /// <summary>The hero's league without the other players at the table, for callers that need many heroes at once.</summary>
    public static HeroLeagueTO OfOwn(CallContext context, OwnedHero hero) => Show(context, hero, FindPlace(context, hero) is { } place
        ? [new() { userId = context.person.id, heroId = hero.clientId, tokens = place.tokens, position = place.position }]
        : []);

    /// <summary>The hero's league, position and tokens; null until a match has counted for this week's league.</summary>
    public static BeforeMatchTO.LeagueTO? FindPlace(CallContext context, OwnedHero hero) => hero.league is not { } league ? null : new()
    {
        leagueId = league.league,
        position = HeroLeague.GetStandings(context, hero, context.now).FindPlace(context.person.id),
        tokens = league.tokens,
        winStreak = hero.row.wins,
    };

    private static HeroLeagueTO Show(CallContext context, OwnedHero hero, ParticipantUserInfoTO[] participants)
    {
        var (rules, week) = (context.economy.heroLeagues, HeroLeague.GetWeek(context));
        return new()
        {
            seasonId = week,
            leagueId = HeroLeague.GetLeague(context, hero),
            participants = participants,
            secondsTimeRemaining = Calendar.GetSecondsUntil(Calendar.GetFirstDay(week + 1, rules.days), context.now),
            nextWinTokens = rules.winTokens + rules.GetRowTokens(hero.row.wins + 1),
            currentWinStreak = hero.row.wins,
            saveStreakCounter = hero.row.lost,
            saveWinStreakCost = context.economy.freeUses.Find(FreeUse.Row).further!.CountOf<Gems>(),
            wins = hero.league?.wins ?? 0,
            previousLeagueInfo = hero.leagueEnds.LastOrDefault() is { } end ? Show(context, hero, end) : null,
        };
    }

    private static ParticipantUserInfoTO Show(CallContext context, OwnedHero hero, ContestSeat seat, int place) => new()
    {
        userId = seat.person,
        name = seat.name,
        premiumFlag = context.server.playerSummaries.HasPremium(seat.person, context.now),
        avatarIndex = seat.avatar,
        avatarBorderIndex = seat.border,
        leagueRating = seat.rating,
        leagueIndex = context.economy.ratings.GetLeague(seat.rating),
        heroId = hero.clientId,
        tokens = seat.tokens,
        position = place,
        promoted = seat.hasRisen,
    };

    /// <summary>The hero's latest result, with all prizes for this hero that the player hasn't taken yet.</summary>
    private static PreviousLeagueInfoTO Show(CallContext context, OwnedHero hero, LeagueEnd end) => new()
    {
        seasonId = end.week,
        leagueId = end.league,
        isOfLastSeason = Calendar.GetPeriod(Calendar.GetFirstDay(end.week, context.economy.heroLeagues.days), context.economy.seasonPass.seasonDays)
            < context.server.season,
        tokens = end.tokens,
        position = end.place,
        drops = [],
        cargoes = GiftKinds.Sum([.. hero.leagueEnds.SelectMany(waiting
            => Cargoes.Of(context, context.economy.heroLeagues.GetPrize(waiting.league, waiting.place)))]),
    };
}
