using Microsoft.Data.Sqlite;
using Server.People;

namespace Server.Store;

/// <summary>A connection to the file with people. Each row has a checksum, so that a damaged byte is noticed.</summary>
internal sealed class PeopleFile : SqliteFile
{
    private const string Letters = """
        CREATE TABLE letters (receiver INTEGER NOT NULL, sender INTEGER NOT NULL, number INTEGER NOT NULL,
        kind TEXT NOT NULL, text TEXT NOT NULL, sum INTEGER NOT NULL, PRIMARY KEY (receiver, number, sender)) WITHOUT ROWID
        """;

    private const string Memories = "CREATE TABLE memories (person INTEGER PRIMARY KEY, text TEXT NOT NULL, sum INTEGER NOT NULL)";

    private static readonly string[] tables =
    [
        "CREATE TABLE keys (key TEXT PRIMARY KEY, person INTEGER NOT NULL, sum INTEGER NOT NULL) WITHOUT ROWID",
        Letters,
        Memories,
        "CREATE TABLE people (id INTEGER PRIMARY KEY, document BLOB NOT NULL, sum INTEGER NOT NULL)",
    ];

    public PeopleFile(string file, bool isNew = false) : base(file, tables, isNew)
    {
        Run("PRAGMA synchronous = FULL"); // a commit has reached the disk before anybody is told of it
        if (isNew) form = Form;
    }

    public byte[]? ReadDocument(long person)
    {
        using var row = Read("SELECT id, document, sum FROM people WHERE id = $1", person);
        return row.Read() ? ReadDocument(row) : null;
    }

    public string? ReadMemory(long person)
    {
        using var row = Read("SELECT * FROM memories WHERE person = $1", person);
        return row.Read() ? ReadMemory(row) : null;
    }

    public IEnumerable<(long person, string text)> ReadMemories(bool backwards = false)
    {
        using var rows = Read("SELECT * FROM memories ORDER BY person " + (backwards ? "DESC" : "ASC"));
        while (rows.Read()) yield return (rows.GetInt64(0), ReadMemory(rows));
    }

    public long? Find(string key)
    {
        using var row = Read("SELECT key, person, sum FROM keys WHERE key = $1", key);
        return row.Read() ? ReadKey(row) : null;
    }

    public (string key, long person)[] ReadNames(string after, int max)
    {
        using var rows = Read("SELECT key, person, sum FROM keys WHERE key > $1 AND key < $2 ORDER BY key LIMIT $3",
            after == "" ? Key.Name : after, Key.AfterNames, max);
        var found = new List<(string, long)>();
        while (rows.Read()) found.Add((rows.GetString(0), ReadKey(rows)));
        return [.. found];
    }

    public IEnumerable<byte[]> ReadDocuments(bool backwards = false)
    {
        using var rows = Read("SELECT id, document, sum FROM people ORDER BY id " + (backwards ? "DESC" : "ASC"));
        while (rows.Read()) yield return ReadDocument(rows);
    }

    /// <summary>The documents of the next people after this id, in the order of their ids.</summary>
    public (long id, byte[] document)[] ReadDocumentsAfter(long id, int max)
    {
        using var rows = Read("SELECT id, document, sum FROM people WHERE id > $1 ORDER BY id LIMIT $2", id, max);
        var found = new List<(long, byte[])>();
        while (rows.Read()) found.Add((rows.GetInt64(0), ReadDocument(rows)));
        return [.. found];
    }

    /// <summary>The letters that wait for a person, the oldest first.</summary>
    public StoredLetter[] ReadLetters(long receiver)
    {
        using var rows = Read("SELECT * FROM letters WHERE receiver = $1 ORDER BY number", receiver);
        return [.. ReadLetters(rows)];
    }

    public IEnumerable<StoredLetter> ReadLetters(bool backwards = false)
    {
        using var rows = Read($"SELECT * FROM letters ORDER BY receiver {(backwards ? "DESC" : "ASC")}");
        foreach (var letter in ReadLetters(rows)) yield return letter;
    }

    /// <summary>Adds the tables for letters and for clients' texts to files from before these tables existed.</summary>
    public void BringUpToDate()
    {
        foreach (var table in new[] { Letters, Memories }) Run(table.Replace("TABLE", "TABLE IF NOT EXISTS", StringComparison.Ordinal));
        form = Form;
    }

    /// <summary>Saves all changes, or none of them.</summary>
    public void Save(IEnumerable<Change> changes) => RunInTransaction(() =>
    {
        foreach (var change in changes) Save(change);
    });

    /// <exception cref="Exception">The file is damaged.</exception>
    public void Check()
    {
        using (var found = Read("SELECT sql FROM sqlite_schema WHERE sql IS NOT NULL ORDER BY name"))
            foreach (var table in tables)
                if (!found.Read() || found.GetString(0) != table) throw new InvalidDataException("A table has an unexpected definition");
        using (var errors = Read("PRAGMA quick_check(1)"))
            if (errors.Read() && errors.GetString(0) is var error and not "ok") throw new InvalidDataException(error);
        foreach (var _ in ReadDocuments()) { }
        foreach (var _ in ReadLetters()) { }
        foreach (var _ in ReadMemories()) { }
        using var keys = Read("SELECT key, person, sum FROM keys");
        while (keys.Read()) ReadKey(keys);
    }

    /// <summary>Copies the write-ahead log into the database as far as possible. Returns how many pages of the log are readable.</summary>
    public long Checkpoint()
    {
        using var log = Read("PRAGMA wal_checkpoint(PASSIVE)");
        return log.Read() ? log.GetInt64(1) : 0;
    }

    public void CopyTo(string file) => Run("VACUUM INTO $1", file);

    /// <summary>Returns the value in a column. It can only be null in a damaged file.</summary>
    private static T Get<T>(SqliteDataReader row, int column)
        => row.IsDBNull(column) ? throw new InvalidDataException("A row is damaged") : row.GetFieldValue<T>(column);

    private static byte[] ReadDocument(SqliteDataReader row)
    {
        var document = Get<byte[]>(row, 1);
        return Get<long>(row, 2) == Checksum.Of(row.GetInt64(0), document) ? document
            : throw new InvalidDataException("The document of a player is damaged");
    }

    private static string ReadMemory(SqliteDataReader row)
    {
        var text = Get<string>(row, 1);
        return Get<long>(row, 2) == Checksum.Of(row.GetInt64(0), text) ? text
            : throw new InvalidDataException("The stored client values of a player are damaged");
    }

    private static long ReadKey(SqliteDataReader row)
    {
        var person = Get<long>(row, 1);
        return Get<long>(row, 2) == Checksum.Of(person, Get<string>(row, 0)) ? person
            : throw new InvalidDataException("The key of a player is damaged");
    }

    private static IEnumerable<StoredLetter> ReadLetters(SqliteDataReader rows)
    {
        while (rows.Read())
        {
            var letter = new StoredLetter(rows.GetInt64(0), rows.GetInt64(1), rows.GetInt64(2), rows.GetString(3), rows.GetString(4));
            yield return rows.GetInt64(5) == Checksum.Of(letter) ? letter : throw new InvalidDataException("A letter is damaged");
        }
    }

    /// <summary>The version of a person in the file. Null if there is none, or if the row is damaged, so that any version can replace it.</summary>
    private int? ReadVersion(long person)
    {
        try
        {
            return ReadDocument(person) is { } document ? PersonSerializer.ReadVersion(document) : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private void Save(Change change)
    {
        if (ReadVersion(change.person) is { } version && version != change.before) throw new OutdatedException(change.person);
        Run("INSERT OR REPLACE INTO people VALUES ($1, $2, $3)", change.person, change.document, Checksum.Of(change.person, change.document));
        // SQLite would cut off a long text at a null character, and the checksum would no longer match
        if (change.memory?.Replace("\0", "", StringComparison.Ordinal) is { } memory)
            Run("INSERT OR REPLACE INTO memories VALUES ($1, $2, $3)", change.person, memory, Checksum.Of(change.person, memory));
        foreach (var key in change.oldKeys) Run("DELETE FROM keys WHERE key = $1", key);
        foreach (var key in change.newKeys)
        {
            if (Find(key) != null) throw new KeyTakenException(key);
            Run("INSERT INTO keys VALUES ($1, $2, $3)", key, change.person, Checksum.Of(change.person, key));
        }
        foreach (var (receiver, sender, number, _, _) in change.opened)
            Run("DELETE FROM letters WHERE receiver = $1 AND number = $2 AND sender = $3", receiver, number, sender);
        foreach (var letter in change.sent)
            Run("INSERT INTO letters VALUES ($1, $2, $3, $4, $5, $6)",
                letter.receiver, letter.sender, letter.number, letter.kind, letter.text, Checksum.Of(letter));
    }
}
