using KX.Engine;
using Microsoft.Data.Sqlite;
using Npgsql;
using Server.People;
using Server.Store;

namespace Cluster.Store;

/// <summary>
/// Copies players, leagues, chats and matches from the data folder of a server into an empty PostgreSQL database. The folder isn't deleted.
/// </summary>
internal sealed class SqliteImport(string folder, NpgsqlConnection connection)
{
    /// <param name="question">The query for the SQLite file.</param>
    /// <param name="table">The PostgreSQL table to fill, with its columns if the query doesn't return all of them.</param>
    private sealed record TableCopy(string file, string question, string table, params string[] types);

    private static readonly TableCopy[] all =
    [
        new("people.db", "select id, get_version(document), document from people", "people (id, version, document)", "bigint", "integer", "bytea"),
        new("people.db", "select person, cast(text as blob) from memories", "memories", "bigint", "bytea"),
        new("people.db", "select cast(key as blob), person from keys", "keys", "bytea", "bigint"),
        new("people.db", "select receiver, sender, number, kind, text from letters", "letters", "bigint", "bigint", "bigint", "text", "text"),
        new("leagues.db", "select week, hero, league, number, person, tokens, since, name, avatar, border, rating, risen from seats", "seats",
            "integer", "integer", "integer", "integer", "bigint", "integer", "bigint", "text", "integer", "integer", "integer", "integer"),
        new("boards.db", "select season, person, rating from best", "best", "integer", "bigint", "integer"),
        new("chat.db", "select number, room, time, sender, mark, text from lines", "lines", "bigint", "text", "bigint", "bigint", "bigint", "text"),
        new("matches.db", "select number, id, coalesce(time, 0), rating, header, game from matches left join victories using (number)", "matches",
            "bigint", "bigint", "bigint", "integer", "bytea", "bytea"),
        new("matches.db", "select person, number from memories", "players", "bigint", "bigint"),
    ];

    /// <returns>The number of imported people.</returns>
    /// <exception cref="IOException">The folder is in use or contains no players, or the database isn't empty.</exception>
    public async Task<long> Do()
    {
        using var folderLock = FolderLock.TryAcquire(folder) ?? throw new IOException($"Another server is still using {folder}: end it first");
        if (!File.Exists(Path.Combine(folder, "people.db"))) throw new IOException($"{folder} contains no players: people.db is missing");
        using (var store = new SqliteStore(folder)) // opening the files upgrades and repairs them
            _ = (store.contestStore.Read(default), store.leaderboardStore.ReadBest(0, 0), store.chat.ReadLast("", 0), store.FindMatch(0));
        await using var transaction = await connection.BeginTransactionAsync();
        await using (var query = new NpgsqlCommand("select exists (select from people)", connection))
            if (await query.ExecuteScalarAsync() is true)
                throw new IOException("This database already contains players. Leave out --from to keep using them");
        foreach (var tableCopy in all) await Copy(tableCopy);
        foreach (var table in new[] { "lines", "matches" }) // new rows continue the numbering
            await using (var numbering = new NpgsqlCommand(
                $"select setval(pg_get_serial_sequence('{table}', 'number'), coalesce(max(number), 0) + 1, false) from {table}", connection))
                await numbering.ExecuteNonQueryAsync();
        await using var counting = new NpgsqlCommand("select count(*) from people", connection);
        var count = (long)(await counting.ExecuteScalarAsync())!;
        await transaction.CommitAsync();
        return count;
    }

    private async Task Copy(TableCopy tableCopy)
    {
        using var file = new SqliteConnection($"Data Source={Path.Combine(folder, tableCopy.file)};Mode=ReadOnly;Pooling=False");
        file.Open();
        file.CreateFunction("get_version", (byte[] document) => (long)PersonSerializer.ReadVersion(document));
        using var query = new SqliteCommand(tableCopy.question, file);
        using var rows = query.ExecuteReader();
        await using var copy = await connection.BeginBinaryImportAsync($"copy {tableCopy.table} from stdin (format binary)");
        copy.Timeout = TimeSpan.FromSeconds(Postgres.LongCommandTimeout);
        while (rows.Read())
        {
            await copy.StartRowAsync();
            foreach (var (column, type) in tableCopy.types.Index())
                if (rows.IsDBNull(column)) await copy.WriteNullAsync();
                else if (type == "integer") await copy.WriteAsync(rows.GetInt32(column), type);
                else await copy.WriteAsync(rows.GetValue(column), type);
        }
        await copy.CompleteAsync();
    }
}
