using Npgsql;
using Server.Store;

namespace Cluster.Store;

/// <summary>
/// Stores which players compete with each other in hero leagues and events. Each group of players has a <see cref="ContestGroup"/> with a limited
/// number of seats.
/// </summary>
internal sealed class PostgresContestStore(Postgres database) : IContestStore
{
    /// <summary>The number of past weeks whose seats are kept.</summary>
    private const int WeeksKept = 5;

    private const string At = "week = $1 and subject = $2 and league = $3 and number = $4";

    /// <summary>Finds the number of the newest table in a league, or the next number if that table is full.</summary>
    private const string Free = """
        select coalesce((select case when count(*) < $4 then number else number + 1 end from seats where week = $1 and subject = $2 and league = $3
            group by number order by number desc limit 1), 0)
        """;

    private const string Own = "select number from seats where person = $5 and week = $1 and subject = $2 and league = $3 limit 1";

    private const string OnConflictUpdate = """
        on conflict (week, subject, league, number, person) do update set tokens = excluded.tokens, since = excluded.since, name = excluded.name,
            avatar = excluded.avatar, border = excluded.border, rating = excluded.rating, risen = excluded.risen
        """;

    private int latest;

    public ContestSeat[] Read(ContestGroup table)
        => database.Read($"select person, tokens, since, name, avatar, border, rating, risen from seats where {At}",
            row => new ContestSeat(row.GetInt64(0), row.GetInt32(1), row.GetInt64(2), row.GetString(3), row.GetInt32(4), row.GetInt32(5),
            row.GetInt32(6),
                row.GetInt32(7) > 0),
            table.week, table.subject, table.league, table.number).GetBlocking();

    public ContestGroup FindFree(int week, int subject, int league, int places)
        => new(week, subject, league, database.Find(Free, row => row.GetInt32(0), week, subject, league, places).GetBlocking());

    public ContestGroup Join(int week, int subject, int league, int places, ContestSeat seat)
    {
        if (week > latest) Run("delete from seats where week < $1", (latest = week) - WeeksKept);
        return new(week, subject, league, new ValueTask<int>(database.Do(TakeFree)).GetBlocking());

        async Task<int> TakeFree(NpgsqlConnection connection)
        {
            await using var transaction = await connection.BeginTransactionAsync();
            // otherwise two players could take the last place at the same time
            await using (var queue = Postgres.Prepare(new("select pg_advisory_xact_lock(hashtextextended($1, 0))", connection),
                $"{week} {subject} {league}")) await queue.ExecuteNonQueryAsync();
            const string Number = $"coalesce(({Own}), ({Free}))";
            await using var place = Postgres.Prepare(
                new($"insert into seats select $1, $2, $3, {Number}, $5, $6, $7, $8, $9, $10, $11, $12 {OnConflictUpdate} returning number",
                    connection),
                week, subject, league, places, seat.person, seat.tokens, seat.since, seat.name, seat.avatar, seat.border, seat.rating,
                seat.hasRisen ? 1 : 0);
            var number = (int)(await place.ExecuteScalarAsync())!;
            await transaction.CommitAsync();
            return number;
        }
    }

    public void Take(ContestGroup table, ContestSeat seat) => Run(
        $"insert into seats values ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10, $11, $12) {OnConflictUpdate}",
        table.week, table.subject, table.league, table.number,
        seat.person, seat.tokens, seat.since, seat.name, seat.avatar, seat.border, seat.rating, seat.hasRisen ? 1 : 0);

    public void Leave(ContestGroup table, long person)
        => Run($"delete from seats where {At} and person = $5", table.week, table.subject, table.league, table.number, person);

    public void DeletePlayer(long person) => Run("delete from seats where person = $1", person);

    private void Run(string command, params object[] values) => database.Run((command, values)).GetAwaiter().GetResult();
}
