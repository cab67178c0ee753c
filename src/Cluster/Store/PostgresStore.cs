using System.Text;
using Npgsql;
using Server.Machines;
using Server.People;
using Server.Store;

namespace Cluster.Store;

/// <summary>Stores players' documents and matches in a PostgreSQL database, which several servers can share.</summary>
public sealed class PostgresStore : IStore
{
    /// <summary>The number of people that are read at once, so that not all of them have to be in memory.</summary>
    private const int PeopleAtOnce = 500;

    private readonly Postgres database;
    private readonly int program;
    private readonly PostgresMatchArchive matches;
    private readonly PostgresLeaderboardStore leaderboards;

    /// <summary>Never raised: the database takes care of its files itself.</summary>
    public event Action? Repaired { add { } remove { } }

    public IContestStore contestStore { get; }
    public ILeaderboardStore leaderboardStore => leaderboards;
    public IChatStore chat { get; }
    public IAttemptCounters passwordAttempts { get; }
    public IAttemptCounters codeAttempts { get; }

    private PostgresStore(Postgres database, int program)
    {
        (this.database, this.program) = (database, program);
        (matches, leaderboards, contestStore, chat) = (new(database), new(database), new PostgresContestStore(database),
            new PostgresChatStore(database));
        (passwordAttempts, codeAttempts) = (new PostgresAttemptCounters(database, "try"), new PostgresAttemptCounters(database, "guess"));
    }

    /// <param name="address">The address of the database as Npgsql reads it, such as "Host=...;Username=...".</param>
    /// <param name="program">The program version that is stored with each saved person; null for the version of this program.</param>
    public static async Task<PostgresStore> Open(string address, int? program = null)
    {
        var database = new Postgres(address);
        try
        {
            await DatabaseSchema.Prepare(database);
            return new(database, program ?? ServerInfo.OwnProgram);
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>Imports the people of a server that has kept them in a folder. The database must be empty.</summary>
    public Task<long> Import(string folder) => database.Do(connection => new SqliteImport(folder, connection).Do());

    public ValueTask<byte[]?> Read(long person)
        => database.Find("select document from people where id = $1", row => row.GetFieldValue<byte[]>(0), person);

    public ValueTask<byte[]?> ReadIfChanged(long person, int version)
        => database.Find(
            "select document from people where id = $1 and (version <> $2 or exists (select from letters where receiver = $1))",
            row => row.GetFieldValue<byte[]>(0), person, version);

    public ValueTask<string?> ReadMemory(long person)
        => database.Find("select text from memories where person = $1", row => Encoding.UTF8.GetString(row.GetFieldValue<byte[]>(0)), person);

    public ValueTask<long?> Find(string key)
        => database.Find("select person from keys where key = $1", row => (long?)row.GetInt64(0), Encoding.UTF8.GetBytes(key));

    public ValueTask<(string key, long person)[]> ReadNames(string after, int max)
        => database.Read("select key, person from keys where key > $1 and key < $2 order by key limit $3",
            row => (Encoding.UTF8.GetString(row.GetFieldValue<byte[]>(0)), row.GetInt64(1)),
            Encoding.UTF8.GetBytes(after == "" ? Key.Name : after), Encoding.UTF8.GetBytes(Key.AfterNames), max);

    public ValueTask<StoredLetter[]> ReadLetters(long receiver)
        => database.Read("select receiver, sender, number, kind, text from letters where receiver = $1 order by number, sender",
            row => new StoredLetter(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetString(3), row.GetString(4)), receiver);

    public async Task Write(Change change)
    {
        try
        {
            await database.Do(new ExactlyOnceSave(change, program).Try);
        }
        catch (PostgresException error) when (error.SqlState == DatabaseSchema.AlreadySaved) { }
        catch (PostgresException error) when (error.SqlState == DatabaseSchema.Outdated)
        {
            throw new OutdatedException(change.person);
        }
        catch (PostgresException error) when (error.SqlState == DatabaseSchema.SavedByNewer)
        {
            throw new NewerProgramException(change.person);
        }
        catch (PostgresException error) when (error is { SqlState: PostgresErrorCodes.UniqueViolation, TableName: "keys" })
        {
            throw new KeyTakenException(string.Join(", ", change.newKeys));
        }
    }

    public Task Write(RecordedMatch match) => matches.Add(match);

    public ValueTask<RecordedMatch?> FindMatch(long id) => matches.Find(id);

    public ValueTask<RecordedMatch[]> ReadMatches(long person) => matches.FindOf(person);

    public ValueTask<RecordedMatch[]> ReadBestMatches(long since) => matches.FindBest(since);

    public Task DeleteMatches(long person) => matches.DeletePlayer(person);

    public IEnumerable<byte[]> ReadPeople()
    {
        var last = 0L;
        while (database.Read("select id, document from people where id > $1 order by id limit $2",
            row => (id: row.GetInt64(0), document: row.GetFieldValue<byte[]>(1)), last, PeopleAtOnce).GetBlocking() is [.., var (id, _)] next)
        {
            foreach (var (_, document) in next) yield return document;
            last = id;
        }
    }

    /// <summary>Writes the pending changes to the leaderboards, and closes the connections to the database.</summary>
    public void Dispose()
    {
        leaderboards.Dispose();
        database.Dispose();
    }
}

/// <summary>Marks the players after a backup of the database was restored, so that they are told that newer changes are lost.</summary>
internal static class RestoredBackupMarker
{
    /// <summary>Marks everybody as restored from a backup. Must be called before anybody signs in.</summary>
    public static async Task SetRestored(this PostgresStore store)
    {
        foreach (var document in store.ReadPeople())
        {
            var person = PersonSerializer.Read(document);
            if (person.keys.Count == 0) continue; // this player has left the server
            person.SetRestored();
            await store.Write(Change.Of(person, [.. person.keys]));
        }
    }
}
