using KX.Engine;
using Server.Economy;
using Server.Store;

namespace Server.People;

/// <summary>The leaderboards of a season. While only a few people play, computer players take the free places. They are called neighbours.</summary>
internal sealed class SeasonLeaderboards(GameServer server)
{
    /// <summary>The part of a neighbour's rating that counts for the hero in their portrait.</summary>
    private const float ShareOfFavourite = 0.4f;

    /// <summary>For how many milliseconds the ratings of neighbours stay the same, so that they aren't calculated for each call.</summary>
    private const long Pause = 60_000;

    /// <summary>All possible neighbours of a season, as they were calculated last.</summary>
    private volatile SimulatedNeighbours? last;

    private Contest rules => server.economy.ratings.seasonEnd.ladder;

    /// <param name="person">The player who asks.</param>
    public async Task<LeaderboardView> Get(int season, long person)
    {
        var board = await server.leaderboards.Get(season, person);
        return Join(board, person, GetNeighbours(season, board.best.Length));
    }

    /// <summary>
    /// The players of one league on the leaderboard of the current season. A league is a range of ratings. The places are those among all players,
    /// not within the league.
    /// </summary>
    public async Task<LeaderboardView> GetLeague(long person, int from, int below)
    {
        var all = await Get(server.season, person);
        return Array.Exists(all.best, ranked => ranked.person < 0)
            ? LookFrom(person, [.. all.best.Where(ranked => ranked.rating >= from && ranked.rating < below)])
            : await server.leaderboards.Get(server.season, person, from: from, below: below);
    }

    /// <summary>The leaderboard of the current season by the rating of one hero.</summary>
    public async Task<LeaderboardView> GetHero(long person, int hero)
    {
        var peopleCount = (await server.leaderboards.Get(server.season, person)).best.Length;
        return Join(await server.leaderboards.Get(server.season, person, hero), person,
            Array.FindAll(GetNeighbours(server.season, peopleCount), neighbour => neighbour.avatar == hero), ShareOfFavourite);
    }

    /// <summary>A player's place in the current season; 0 if they have none, or while the leaderboards are being loaded.</summary>
    public int GetPlace(long person)
    {
        var (place, rating, peopleCount) = server.leaderboards.GetPlace(person);
        return place == 0 ? 0 : place + CountAbove(rating, GetNeighbours(server.season, peopleCount));
    }

    /// <summary>A player's place in any past season. All players below the best ones have the same place.</summary>
    public int GetLastPlace(int season, long person, int rating)
    {
        var others = server.leaderboards.GetBest(season).Where(other => other.person != person).ToArray();
        return 1 + others.Count(other => other.rating > rating) + CountAbove(rating, GetNeighbours(season, others.Length + 1));
    }

    public Reward GetPrize(int place) => place <= rules.places ? rules.GetPrize(place) : [];

    /// <summary>
    /// How many percent of the players on a season's leaderboard have reached the highest league, rounded up. Negative if that isn't known.
    /// </summary>
    public int GetHighestPercent(int season)
    {
        var begin = server.economy.ratings.leagues[^1];
        if (server.leaderboards.Count(season, begin) is not var (reached, peopleCount)) return -1;
        var neighbours = GetNeighbours(season, peopleCount);
        return (int)Math.Ceiling(100.0 * (reached + CountAbove(begin - 1, neighbours)) / (peopleCount + neighbours.Length));
    }

    private static int CountAbove(int rating, ContestSeat[] neighbours) => neighbours.Count(neighbour => neighbour.tokens > rating);

    /// <param name="share">The part of the neighbours' rating that counts here.</param>
    private LeaderboardView Join(LeaderboardView board, long person, ContestSeat[] neighbours, float share = 1)
    {
        if (neighbours.Length == 0) return board;
        var all = board.best.Select(ranked => (ranked.person, ranked.rating, ranked.entry)).Concat(neighbours.Select(Describe))
            .OrderByDescending(one => one.rating).ToArray();
        return LookFrom(person, [.. all.Select(one
            => new RankedPlayer(one.person, 1 + Array.FindIndex(all, other => other.rating == one.rating), one.rating, one.entry))]);

        (long person, int rating, LeaderboardEntry entry) Describe(ContestSeat seat) => (seat.person, (int)(seat.tokens * share), new()
        {
            name = seat.name, avatar = seat.avatar, border = seat.border,
            results = [new() { season = server.season, rating = seat.tokens, heroes = { [seat.avatar] = seat.tokens } }],
        });
    }

    private static LeaderboardView LookFrom(long person, RankedPlayer[] best)
    {
        var own = Array.FindIndex(best, ranked => ranked.person == person);
        return own < 0 ? new(best, [], null)
            : new(best, [.. best.Skip(own - LeaderboardView.Neighbours).Take(2 * LeaderboardView.Neighbours + 1)], best[own]);
    }

    /// <summary>The neighbours on the places that people leave free, in seasons that have begun.</summary>
    private ContestSeat[] GetNeighbours(int season, int peopleCount)
    {
        if (peopleCount >= rules.places || season < 1 || season > server.season) return [];
        var (days, now) = (server.economy.seasonPass.seasonDays, server.clock.GetUnixTime() / Pause * Pause);
        now = Math.Min(now, Calendar.GetBegin(Calendar.GetFirstDay(season + 1, days)));
        var known = last;
        if (known?.season != season || known.now != now) last = known = new(season, now, Invite(season, days, now));
        return known.all[peopleCount..];
    }

    private ContestSeat[] Invite(int season, int days, long now)
    {
        var (ratings, table) = (server.economy.ratings, new ContestGroup(season, subject: 0, league: 0, number: 0));
        var contestFormat = new ContestFormat(rules, Calendar.GetFirstDay(season, days), days, (_, row) => row > 0 ? ratings.win : 0)
        {
            start = ratings.seasonEnd.rating * server.economy.heroes.all.Length, // the highest rating with which people can start a season
        };
        var rivals = new SimulatedRivals(server.economy, contestFormat, table);
        return [.. Enumerable.Range(0, rules.places).Select(number => rivals.CreateSeat(number, now))];
    }

    private sealed record SimulatedNeighbours(int season, long now, ContestSeat[] all);
}
