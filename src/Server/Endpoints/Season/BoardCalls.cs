/*
 * Answers requests for leaderboards by season, league or hero, and lists the rewards for reaching
 * each league. The three board calls await a Board from turn.server.ladder and pass it to
 * Describe, which turns each placed player into a row for the client. Season and league boards
 * then go through AddPrizes, which writes rewards into the object that Describe made, so it has to
 * come second. The class holds no state; player, rules and time come from the turn.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.BoardTO;

namespace Server.Endpoints;

/// <summary>The leaderboards. Each contains the best players, and the places around a certain player.</summary>
public static class BoardCalls
{
    /// <param name="request">Contains the season, for example the previous one. Null for the current season.</param>
    public static async Task<BoardTO> GetSeason(Turn turn, LeaderboardSeasonRequestTO? request = null)
    {
        // Only a missing value falls back to the current season. A request that names season 0 is
        // looked up as season 0.
        var season = (int?)request?.seasonId ?? turn.server.season;
        var board = AddPrizes(turn, Describe(turn, season, await turn.server.ladder.Get(season, turn.person.id)));
        // The best player of the day belongs to today, so the board of another season leaves the
        // field unset.
        if (season == turn.server.season) board.bestPlayer = FindBestOfDay(turn);
        return board;
    }

    /// <summary>The leaderboard of the players in one league.</summary>
    public static async Task<BoardTO> GetLeague(Turn turn, LeaderboardRequestTO request)
    {
        var begins = turn.economy.ratings.leagues;
        // The number is used as an index into begins, so it must be checked before the next two
        // lines read the array.
        if (request.leagueId < 0 || request.leagueId >= begins.Length) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such league");
        // A league ends where the next one begins. With begins of 0, 100 and 300, league 1 is
        // asked for with the bounds 100 and 300, and league 2, the last, with 300 and
        // int.MaxValue.
        var below = request.leagueId + 1 < begins.Length ? begins[request.leagueId + 1] : int.MaxValue;
        var board = await turn.server.ladder.GetLeague(FindWho(turn, request.userId), begins[request.leagueId], below);
        return AddPrizes(turn, Describe(turn, turn.server.season, board));
    }

    /// <summary>The leaderboard by the rating of one hero.</summary>
    public static async Task<BoardTO> GetHero(Turn turn, LeaderboardHeroRequestTO request)
        => Describe(turn, turn.server.season, await turn.server.ladder.GetHero(FindWho(turn, request.userId), request.heroId));

    /// <summary>The rewards for reaching each league.</summary>
    public static LeaderboardAwardsTO GetAwards(GameServer server)
    {
        var ratings = server.economy.ratings;
        return new() { items = [.. ratings.leagues.Select(Describe)] };

        LeaderboardAwardsTO.AwardTO Describe(int begin, int league)
        {
            // A league's reward is that of the first road step at exactly the rating where the
            // league begins. Without such a step the reward is empty, and the chest number becomes
            // 0.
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
    private static BoardTO AddPrizes(Turn turn, BoardTO board)
    {
        // Needs both arrays filled, as Describe does. nearestHeroScores is the same array as
        // nearestUserScores, so its rows get their cargo here too.
        foreach (var person in board.list!.Concat(board.nearestUserScores!))
            person.cargo = Cargoes.Of(turn, turn.server.ladder.GetPrize(person.position)).FirstOrDefault();
        var rules = turn.economy.ratings;
        var ladder = rules.seasonEnd.ladder;
        board.seasonAdditionalRewards = [.. ladder.prizes.Select((prize, index) => new SeasonAdditionalRewards
        {
            startPlace = ladder.GetFirstPlace(index),
            endPlace = prize.place,
            rewards = Cargoes.Of(turn, prize.reward),
        })];
        // A league without a share gets a gift of 0 gold instead of being left out, because
        // clients can match entries to leagues only by their position in the array.
        board.leagueRewards = [.. rules.leagues.Select((_, league)
            => Cargoes.Of(turn, rules.seasonEnd.GetShare(league)).FirstOrDefault() ?? GiftTable.Make(Currency.Gold, 0))];
        return board;
    }

    /// <summary>
    /// The pattern fails when nobody is best today, and the result is then null. The place comes
    /// from the ladder, not from the day's victories.
    /// </summary>
    private static BestPlayerTO? FindBestOfDay(Turn turn)
        => turn.server.boards.GetBestOfDay(Calendar.GetDay(turn.now)) is not var (person, victories, name) ? null
            : new() { userId = person, name = name, wins = victories, position = turn.server.ladder.GetPlace(person) };

    /// <summary>
    /// Zero or a negative number means the player who asks.
    /// </summary>
    private static long FindWho(Turn turn, long wish) => wish > 0 ? wish : turn.person.id;

    private static BoardTO Describe(Turn turn, int season, Board board)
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

        LeaderboardTrophyRoadUserInfoTO Describe(Placed placed)
        {
            var entry = placed.entry;
            // The person's stored result for the season on show, or null if there is none.
            var result = entry.results.Find(result => result.season == season);
            var rating = result?.rating ?? placed.rating;
            // The hero with the highest value in that season stands for the player. Without a
            // result or heroes it is 0, and the look below is then searched under 0 as well.
            var hero = result?.heroes is { Count: > 0 } heroes ? heroes.MaxBy(hero => hero.Value).Key : 0;
            return new()
            {
                userId = placed.person,
                name = entry.name,
                exp = entry.experience,
                avatarIndex = entry.avatar,
                avatarBorderIndex = entry.border,
                sharedData = entry.sharedData ?? "",
                premiumFlag = entry.premiumUntil > turn.now,
                leagueRating = rating,
                leagueIndex = turn.economy.ratings.GetLeague(rating),
                position = placed.place,
                score = placed.rating,
                heroId = hero,
                skinHeroIndex = entry.looks.GetValueOrDefault(hero),
            };
        }
    }
}
