/*
 * Serves the season, league and hero leaderboards and the table of league rewards. Each board call
 * gets a LeaderboardView from context.server.seasonLeaderboards, centred on the caller or a
 * requested player, and Describe converts it to a BoardTO. GetSeason and GetLeague send that
 * object on through AddPrizes, which changes it in place and returns it, whereas GetHero returns
 * it without prizes. GetAwards needs no player and reads only the server's economy. Nothing is
 * kept between calls.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.BoardTO;

namespace Server.Endpoints;

/// <summary>The leaderboards. Each contains the best players, and the places around a certain player.</summary>
public static class LeaderboardCalls
{
    /// <param name="request">Contains the season, for example the previous one. Null for the current season.</param>
    public static async Task<BoardTO> GetSeason(CallContext context, LeaderboardSeasonRequestTO? request = null)
    {
        // Without a request the current season is used. The comparison two lines below relies on
        // this resolved number, not on the request.
        var season = (int?)request?.seasonId ?? context.server.season;
        var board = AddPrizes(context, Describe(context, season, await context.server.seasonLeaderboards.Get(season, context.person.id)));
        // Runs only for the running season, since the day's best player has no meaning on an older
        // board.
        if (season == context.server.season) board.bestPlayer = FindBestOfDay(context);
        return board;
    }

    /// <summary>The leaderboard of the players in one league.</summary>
    public static async Task<BoardTO> GetLeague(CallContext context, LeaderboardRequestTO request)
    {
        var begins = context.economy.ratings.leagues;
        // Refuses numbers outside the array first, since begins is indexed with them below.
        if (request.leagueId < 0 || request.leagueId >= begins.Length) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such league");
        // The upper bound is the begin of the following league, and the last league has none. For
        // begins of 0, 500 and 900, league 0 gets 500 and league 2 gets int.MaxValue.
        var below = request.leagueId + 1 < begins.Length ? begins[request.leagueId + 1] : int.MaxValue;
        var board = await context.server.seasonLeaderboards.GetLeague(FindWho(context, request.userId), begins[request.leagueId], below);
        return AddPrizes(context, Describe(context, context.server.season, board));
    }

    /// <summary>The leaderboard by the rating of one hero.</summary>
    public static async Task<BoardTO> GetHero(CallContext context, LeaderboardHeroRequestTO request)
        => Describe(context, context.server.season,
            await context.server.seasonLeaderboards.GetHero(FindWho(context, request.userId), request.heroId));

    /// <summary>The rewards for reaching each league.</summary>
    public static LeaderboardAwardsTO GetAwards(GameServer server)
    {
        var ratings = server.economy.ratings;
        return new() { items = [.. ratings.leagues.Select(Describe)] };

        // Called with the rating where a league begins and the league's index. The index
        // multiplies the gold percentage, so league 0 adds nothing, and at 5 percent per league,
        // league 3 shows 15.
        LeaderboardAwardsTO.AwardTO Describe(int begin, int league)
        {
            // Matches the road by equal rating, not by range. If no step lies exactly at the
            // league's begin, an empty reward stands in, and the lines below need no null checks.
            var reward = Array.Find(ratings.road, step => step.rating == begin)?.reward ?? [];
            return new()
            {
                rating = begin,
                chestGold = league * server.economy.chests.leagueGoldPercent,
                gold = reward.CountOf<Gold>(),
                gems = reward.CountOf<Gems>(),
                chestId = (int)(reward.OfType<Chest>().FirstOrDefault()?.kind ?? 0),
            };
        }
    }

    /// <summary>Adds the rewards that places and leagues bring at the end of the season.</summary>
    private static BoardTO AddPrizes(CallContext context, BoardTO board)
    {
        // Prizes depend on the place alone. The loop changes the row objects themselves, so
        // nearestHeroScores, which refers to the same array, shows them too.
        foreach (var person in board.list!.Concat(board.nearestUserScores!))
            person.cargo = Cargoes.Of(context, context.server.seasonLeaderboards.GetPrize(person.position)).FirstOrDefault();
        var rules = context.economy.ratings;
        var ladder = rules.seasonEnd.ladder;
        // One entry for each group of places: prize.place is its last place, and the ladder works
        // out the first from the index.
        board.seasonAdditionalRewards = [.. ladder.prizes.Select((prize, index) => new SeasonAdditionalRewards
        {
            startPlace = ladder.GetFirstPlace(index),
            endPlace = prize.place,
            rewards = Cargoes.Of(context, prize.reward),
        })];
        // Keeps one entry per league, in the order of the leagues. Where a league has no share, 0
        // gold fills the gap so that later leagues don't move up.
        board.leagueRewards = [.. rules.leagues.Select((_, league)
            => Cargoes.Of(context, rules.seasonEnd.GetShare(league)).FirstOrDefault() ?? GiftKinds.Make(Currency.Gold, 0))];
        return board;
    }

    /// <summary>
    /// Null if the day has no best player yet. Otherwise the name and victories are those of the
    /// day, and the position is looked up in the season's leaderboard.
    /// </summary>
    private static BestPlayerTO? FindBestOfDay(CallContext context)
        => context.server.leaderboards.GetBestOfDay(Calendar.GetDay(context.now)) is not var (person, victories, name) ? null
            : new() { userId = person, name = name, wins = victories, position = context.server.seasonLeaderboards.GetPlace(person) };

    /// <summary>
    /// Clients that want their own surroundings send 0 or less.
    /// </summary>
    private static long FindWho(CallContext context, long id) => id > 0 ? id : context.person.id;

    /// <summary>
    /// The season decides which stored result each row shows, so it must be the one that the board
    /// was fetched for.
    /// </summary>
    private static BoardTO Describe(CallContext context, int season, LeaderboardView board)
    {
        var around = Array.ConvertAll(board.around, Describe);
        return new BoardTO
        {
            list = Array.ConvertAll(board.best, Describe),
            nearestUserScores = around,
            nearestHeroScores = around,
            myInfoTo = board.own is { } own ? Describe(own) : null,
            seasonAdditionalRewards = [],
        };

        LeaderboardTrophyRoadUserInfoTO Describe(RankedPlayer ranked)
        {
            var entry = ranked.entry;
            var result = entry.results.Find(result => result.season == season);
            // A row carries two ratings: this one, from the season's result if there is one, sets
            // the league, while score shows the rating by which the board was asked.
            var rating = result?.rating ?? ranked.rating;
            // Picks the key with the highest value. For values of 40 for hero 3 and 70 for hero 8,
            // the row shows hero 8; with nothing recorded it shows 0.
            var hero = result?.heroes is { Count: > 0 } heroes ? heroes.MaxBy(hero => hero.Value).Key : 0;
            return new()
            {
                userId = ranked.person,
                name = entry.name,
                exp = entry.experience,
                avatarIndex = entry.avatar,
                avatarBorderIndex = entry.border,
                sharedData = entry.sharedData ?? "",
                premiumFlag = entry.premiumUntil > context.now,
                leagueRating = rating,
                leagueIndex = context.economy.ratings.GetLeague(rating),
                position = ranked.place,
                score = ranked.rating,
                heroId = hero,
                skinHeroIndex = entry.looks.GetValueOrDefault(hero),
            };
        }
    }
}
