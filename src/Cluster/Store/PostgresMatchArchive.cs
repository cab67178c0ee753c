using Npgsql;
using Server.Store;

namespace Cluster.Store;

/// <summary>
/// The last matches of each player, and a list of the best matches of the week for everybody. A match is deleted when it is in none of these lists
/// any more.
/// </summary>
internal sealed class PostgresMatchArchive(Postgres database)
{
    /// <summary>The maximum number of stored matches, which take about ten gigabytes.</summary>
    private const long MaxMatches = 500_000;

    /// <summary>The maximum size of all large matches together in bytes, so that matches on players' own maps can't fill the disk.</summary>
    private const long MaxLargeBytes = 2_000_000_000;

    private const long Everybody = 0;

    /// <summary>
    /// The columns to read for a single match, and those for lists of matches. Lists leave out the recorded games, which can be large.
    /// </summary>
    private const string Columns = "id, header, game", Headers = "id, header, ''::bytea";

    public Task Add(RecordedMatch match) => database.Run(
        ("""
        with added as (insert into matches (id, time, rating, header, game) values ($1, $2, $3, $4, $5) on conflict do nothing returning number)
        insert into players select person, number from unnest($6) person, added
        """, [match.id, match.time, match.beatenRating ?? (object)DBNull.Value, match.header, match.game,
            match.beatenRating == null ? match.people : match.people.Prepend(Everybody).ToArray()]),
        ("""
        delete from players using unnest($1) one where person = one
            and number <= (select number from players where person = one order by number desc limit 1 offset $2)
        """, [match.people, RecordedMatch.Remembered]),
        ("""
        delete from players where person = $1 and number not in
            (select number from players join matches using (number) where person = $1 and time >= $2 order by rating desc, number desc limit $3)
        """, [Everybody, match.time - RecordedMatch.bestMilliseconds, RecordedMatch.Remembered]),
        ($"""
        delete from matches where number in (select number from
            (select number, sum(octet_length(game)) over (order by number desc) bytes from matches
                where octet_length(game) > {RecordedMatch.LargeGameSize}) large
            where bytes > $1)
        """, [MaxLargeBytes]),
        ("delete from matches where number <= (select max(number) from matches) - $1", [MaxMatches]));

    public ValueTask<RecordedMatch?> Find(long id) => database.Find($"select {Columns} from matches where id = $1", Read, id);

    public ValueTask<RecordedMatch[]> FindOf(long person)
        => database.Read($"select {Headers} from matches join players using (number) where person = $1 order by number desc", Read, person);

    public ValueTask<RecordedMatch[]> FindBest(long since) => database.Read(
        $"select {Headers} from matches join players using (number) where person = $1 and time >= $2 order by rating desc, number desc",
        Read, Everybody, since);

    public Task DeletePlayer(long person) => database.Run(("delete from players where person = $1", [person]));

    private static RecordedMatch Read(NpgsqlDataReader row)
        => new(row.GetInt64(0), [], row.GetFieldValue<byte[]>(1), row.GetFieldValue<byte[]>(2));
}
