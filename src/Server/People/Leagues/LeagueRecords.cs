using Server.Store;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace Server.People;

/// <summary>Describes a hero's place in the weekly league to the client.</summary>
internal static class LeagueRecords
{
    /// <summary>The hero's league, with everybody at their table.</summary>
    public static HeroLeagueTO Of(Turn turn, OwnedHero hero)
    {
        var seats = HeroContest.GetStandings(turn, hero, turn.now);
        return Show(turn, hero, [.. seats.Index().Select(seat => Show(turn, hero, seat.Item, seat.Index + 1))]);
    }

    /// <summary>The hero's league without the other players at the table, for callers that need many heroes at once.</summary>
    public static HeroLeagueTO OfOwn(Turn turn, OwnedHero hero) => Show(turn, hero, FindPlace(turn, hero) is { } place
        ? [new() { userId = turn.person.id, heroId = hero.clientId, tokens = place.tokens, position = place.position }]
        : []);

    /// <summary>The hero's league, position and tokens; null until a match has counted for this week's league.</summary>
    public static StandingTO.LeagueTO? FindPlace(Turn turn, OwnedHero hero) => hero.league is not { } league ? null : new()
    {
        leagueId = league.league,
        position = HeroContest.GetStandings(turn, hero, turn.now).FindPlace(turn.person.id),
        tokens = league.tokens,
        winStreak = hero.row.wins,
    };

    private static HeroLeagueTO Show(Turn turn, OwnedHero hero, ParticipantUserInfoTO[] participants)
    {
        var (rules, week) = (turn.economy.heroLeagues, HeroContest.GetWeek(turn));
        return new()
        {
            seasonId = week,
            leagueId = HeroContest.GetLeague(turn, hero),
            participants = participants,
            secondsTimeRemaining = Calendar.GetSecondsUntil(Calendar.GetFirstDay(week + 1, rules.days), turn.now),
            nextWinTokens = rules.winTokens + rules.GetRowTokens(hero.row.wins + 1),
            currentWinStreak = hero.row.wins,
            saveStreakCounter = hero.row.lost,
            saveWinStreakCost = turn.economy.freeUses.Find(FreeUse.Row).further!.CountOf<Gems>(),
            wins = hero.league?.wins ?? 0,
            previousLeagueInfo = hero.leagueEnds.LastOrDefault() is { } end ? Show(turn, hero, end) : null,
        };
    }

    private static ParticipantUserInfoTO Show(Turn turn, OwnedHero hero, Seat seat, int place) => new()
    {
        userId = seat.person,
        name = seat.name,
        premiumFlag = turn.server.faces.HasPremium(seat.person, turn.now),
        avatarIndex = seat.avatar,
        avatarBorderIndex = seat.border,
        leagueRating = seat.rating,
        leagueIndex = turn.economy.ratings.GetLeague(seat.rating),
        heroId = hero.clientId,
        tokens = seat.tokens,
        position = place,
        promoted = seat.hasRisen,
    };

    /// <summary>The hero's latest result, with all prizes for this hero that the player hasn't taken yet.</summary>
    private static PreviousLeagueInfoTO Show(Turn turn, OwnedHero hero, LeagueEnd end) => new()
    {
        seasonId = end.week,
        leagueId = end.league,
        isOfLastSeason = Calendar.GetPeriod(Calendar.GetFirstDay(end.week, turn.economy.heroLeagues.days), turn.economy.seasonPass.seasonDays)
            < turn.server.season,
        tokens = end.tokens,
        position = end.place,
        drops = [],
        cargoes = GiftTable.Sum([.. hero.leagueEnds.SelectMany(waiting
            => Cargoes.Of(turn, turn.economy.heroLeagues.GetPrize(waiting.league, waiting.place)))]),
    };
}
