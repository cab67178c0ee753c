namespace Server.Store;

/// <summary>A connection to a file of what boards tell of people.</summary>
internal sealed class BoardFile : SqliteFile
{
    private static readonly string[] tables = ["CREATE TABLE entries (person INTEGER PRIMARY KEY, text BLOB NOT NULL, sum INTEGER NOT NULL)"];

    public BoardFile(string file, bool isNew) : base(file, tables, isNew)
    {
        Run("PRAGMA synchronous = NORMAL"); // what a power cut takes is noted again with the next change of that person
        Run("CREATE TABLE IF NOT EXISTS best (season INTEGER, person INTEGER, rating INTEGER NOT NULL, PRIMARY KEY (season, person)) WITHOUT ROWID");
    }

    /// <summary>None unless everybody is in it.</summary>
    public Dictionary<long, byte[]>? ReadAll()
    {
        if (form == 0) return null;
        var all = new Dictionary<long, byte[]>();
        using var rows = Read("SELECT person, text, sum FROM entries");
        while (rows.Read())
        {
            var (person, text) = (rows.GetInt64(0), rows.GetFieldValue<byte[]>(1));
            all.Add(person, rows.GetInt64(2) == Checksum.Of(person, text) ? text : throw new InvalidDataException("An entry is damaged"));
        }
        return all;
    }

    public void WriteAll(IReadOnlyDictionary<long, byte[]> all)
    {
        ChangeTogether(() =>
        {
            Run("DELETE FROM entries");
            foreach (var (person, text) in all) Write(person, text);
        });
        SetComplete(true);
    }

    /// <summary>Until everybody is in it, the file has no form: whoever opens it makes all anew.</summary>
    public void SetComplete(bool isComplete) => form = isComplete ? Form : 0;

    public void Write(long person, byte[] text) => Run("INSERT OR REPLACE INTO entries VALUES ($1, $2, $3)", person, text, Checksum.Of(person, text));

    /// <summary>Those with the highest ratings of a season.</summary>
    public List<(long person, int rating)> ReadBest(int season, int most)
    {
        var best = new List<(long, int)>();
        using var rows = Read("SELECT person, rating FROM best WHERE season = $1 ORDER BY rating DESC LIMIT $2", season, most);
        while (rows.Read()) best.Add((rows.GetInt64(0), rows.GetInt32(1)));
        return best;
    }

    public void WriteBest(int season, long person, int rating) => Run("INSERT OR REPLACE INTO best VALUES ($1, $2, $3)", season, person, rating);

    public void Remove(long person) => Run("DELETE FROM entries WHERE person = $1", person);
}
