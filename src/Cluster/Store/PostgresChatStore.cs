using Npgsql;
using Server.Store;
using VL2.ServerApi;

namespace Cluster.Store;

/// <summary>The lines of all chats.</summary>
/// <param name="max">About how many lines are kept in all chat rooms together.</param>
internal sealed class PostgresChatStore(Postgres database, int max = 5_000_000) : IChatStore
{
    /// <summary>How many of the oldest lines are deleted at once if there are too many. This is more than what is added between two checks.</summary>
    private const int ForgottenAtOnce = 2 * IChatStore.CheckInterval;

    private const string Columns = "number, room, time, sender, mark, text";

    private const string Insert
        = "insert into lines (room, time, sender, mark, text) values ($1, $2, $3, $4, $5) on conflict do nothing returning number";

    public bool Add(ChatMsg line)
    {
        var tries = 0;
        var added = new ValueTask<long>(database.Do(TryAdd)).GetBlocking();
        if (added == 0)
        {
            var earlier = database.Find($"select {Columns} from lines where sender = $1 and mark = $2", Read, line.senderId, line.mark)
                .GetBlocking()!;
            (line.number, line.room, line.ts, line.msg) = (earlier.number, earlier.room, earlier.ts, earlier.msg);
            return tries > 1; // after a retry, the line counts as new: the first try may have stored it, and games show each line only once
        }
        line.number = added;
        KeepLast(IChatStore.MaxLinesPerRoom, "room", line.room!);
        if (line.number % IChatStore.CheckInterval == 0)
        {
            KeepLast(IChatStore.MaxLinesPerPlayer, "sender", line.senderId);
            ForgetOldest();
        }
        return true;

        async Task<long> TryAdd(NpgsqlConnection connection)
        {
            tries++;
            await using var insert = Postgres.Prepare(new(Insert, connection), line.room!, line.ts, line.senderId, line.mark, line.msg!);
            return await insert.ExecuteScalarAsync() as long? ?? 0;
        }
    }

    public ChatMsg[] ReadLast(string room, int max, long before)
        => database.Read($"select {Columns} from lines where room = $1 and number < $2 order by number desc limit $3", Read, room, before, max)
            .GetBlocking();

    public string[] FindPrivate(long person)
    {
        const string Find = "select room from lines where room like $1 or room like $2 group by room order by max(number) desc limit $3";
        var (first, second) = ChatRoomName.PatternsOf(person);
        return database.Read(Find, row => row.GetString(0), first, second, IChatStore.MaxFound).GetBlocking();
    }

    public void DeletePlayer(long person) => Run("delete from lines where sender = $1", person);

    /// <param name="column">Of all lines with <paramref name="value"/> in this column, only the last ones are kept.</param>
    private void KeepLast(int max, string column, object value) => Run($"""
        delete from lines where {column} = $1
            and number <= (select number from lines where {column} = $1 order by number desc limit 1 offset $2)
        """, value, max);

    /// <summary>
    /// Deletes some of the oldest lines if there are too many. This relies on the estimate that the database keeps, since counting would take long.
    /// </summary>
    private void ForgetOldest() => Run("""
        delete from lines where (select reltuples from pg_class where oid = 'lines'::regclass) > $1
            and number = any (array(select number from lines order by number limit $2 for update skip locked))
        """, max, ForgottenAtOnce);

    private void Run(string command, params object[] values) => database.Run((command, values)).GetAwaiter().GetResult();

    private static ChatMsg Read(NpgsqlDataReader row) => new()
    {
        number = row.GetInt64(0), room = row.GetString(1), ts = row.GetInt64(2), senderId = row.GetInt64(3), mark = row.GetInt64(4),
        msg = row.GetString(5),
    };
}
