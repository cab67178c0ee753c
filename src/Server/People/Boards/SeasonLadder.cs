using Server.Economy;
using Server.Store;

namespace Server.People;

/// <summary>
/// The places of a season. As long as only a few people play, neighbours who aren't people stand among them, so there is always somebody to overtake.
/// </summary>
internal sealed class SeasonLadder(GameServer server)
{
    /// <summary>In milliseconds. Nobody notices that neighbours stand still for so long.</summary>
    private const long Pause = 60_000;

    /// <summary>All that there can be, as they stood when somebody asked last.</summary>
    private volatile Neighbours? last;

    private Contest rules => server.economy.ratings.seasonEnd.ladder;

    /// <param name="person">Who asks.</param>
    public async Task<Board> Get(int season, long person)
    {
        var board = await server.boards.Get(season, person);
        var neighbours = GetNeighbours(season, board.best.Length);
        if (neighbours.Length == 0) return board;
        var all = board.best.Select(placed => (placed.person, placed.rating, placed.entry)).Concat(neighbours.Select(Describe))
            .OrderByDescending(one => one.rating).ToArray();
        Placed[] best = [.. all.Select(one
            => new Placed(one.person, 1 + Array.FindIndex(all, other => other.rating == one.rating), one.rating, one.entry))];
        var own = Array.FindIndex(best, placed => placed.person == person);
        return own < 0 ? new(best, [], null) : new(best, [.. best.Skip(own - Board.Neighbours).Take(2 * Board.Neighbours + 1)], best[own]);
    }

    /// <summary>In the season that runs; 0 for who has none.</summary>
    public int GetPlace(long person)
    {
        var (place, rating, people) = server.boards.GetPlace(person);
        return place == 0 ? 0 : place + CountAbove(rating, GetNeighbours(server.season, people));
    }

    /// <summary>Of a season that is over, however long ago. Behind the first ones all have the same.</summary>
    public int GetLastPlace(int season, long person, int rating)
    {
        var others = server.boards.GetBest(season).Where(other => other.person != person).ToArray();
        return 1 + others.Count(other => other.rating > rating) + CountAbove(rating, GetNeighbours(season, others.Length + 1));
    }

    public Reward GetPrize(int place) => place <= rules.places ? rules.GetPrize(place) : [];

    private static int CountAbove(int rating, Seat[] neighbours) => neighbours.Count(neighbour => neighbour.tokens > rating);

    private static (long person, int rating, BoardEntry entry) Describe(Seat seat)
        => (seat.person, seat.tokens, new() { name = seat.name, avatar = seat.avatar, border = seat.border });

    /// <summary>For the places that people leave free, in seasons that have begun.</summary>
    private Seat[] GetNeighbours(int season, int people)
    {
        if (people >= rules.places || season < 1 || season > server.season) return [];
        var (days, now) = (server.economy.seasonPass.seasonDays, server.clock.Now() / Pause * Pause);
        now = Math.Min(now, Calendar.GetBegin(Calendar.GetFirstDay(season + 1, days)));
        var known = last;
        if (known?.season != season || known.now != now) last = known = new(season, now, Invite(season, days, now));
        return known.all[people..];
    }

    private Seat[] Invite(int season, int days, long now)
    {
        var (ratings, table) = (server.economy.ratings, new LeagueTable(season, subject: 0, league: 0, number: 0));
        var course = new Course(rules, Calendar.GetFirstDay(season, days), days, (_, row) => row > 0 ? ratings.win : 0)
        {
            start = ratings.seasonEnd.rating * server.economy.heroes.all.Length, // with so much people come out of the season before
        };
        var rivals = new Rivals(server.economy, course, table);
        return [.. Enumerable.Range(0, rules.places).Select(number => rivals.Sit(number, now))];
    }

    private sealed record Neighbours(int season, long now, Seat[] all);
}
