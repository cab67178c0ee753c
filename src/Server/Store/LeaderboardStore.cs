using KX.Engine;

namespace Server.Store;

/// <param name="file">The path of the file; ":memory:" for entries that are lost when the server ends.</param>
internal sealed class LeaderboardStore(string file) : ILeaderboardStore, IDisposable
{
    private readonly RecreatableFile<LeaderboardFile> entries = new(file, isNew => new(file, isNew));

    public Dictionary<long, byte[]>? ReadAll() => entries.Use(file => file.ReadAll());

    public void WriteAll(IReadOnlyDictionary<long, byte[]> all) => entries.Do(file => file.WriteAll(all));

    public List<(long person, int rating)> ReadBest(int season, int max) => entries.Use(file => file.ReadBest(season, max));

    public void WriteBest(int season, long person, int rating) => Try(person, file => file.WriteBest(season, person, rating));

    public void Write(long person, byte[]? text, int version) => Try(person, file =>
    {
        if (text != null) file.Write(person, text);
        else file.Remove(person);
    });

    /// <summary>Lets all entries be created again when they are next read, since documents may have been replaced by older ones.</summary>
    public void Invalidate() => entries.Do(file => file.SetComplete(false));

    public void Dispose() => entries.Dispose();

    private void Try(long person, Action<LeaderboardFile> write)
    {
        try
        {
            entries.Do(write);
        }
        catch (Exception error)
        {
            Log.Error($"The leaderboard entry of player {person} can't be saved", error);
        }
    }
}

/// <summary>A connection to the file with the entries of leaderboards.</summary>
internal sealed class LeaderboardFile : SqliteFile
{
    private static readonly string[] tables = ["CREATE TABLE entries (person INTEGER PRIMARY KEY, text BLOB NOT NULL, sum INTEGER NOT NULL)"];

    public LeaderboardFile(string file, bool isNew) : base(file, tables, isNew)
    {
        Run("PRAGMA synchronous = NORMAL"); // entries that are lost in a power cut are written again with the player's next change
        Run("CREATE TABLE IF NOT EXISTS best (season INTEGER, person INTEGER, rating INTEGER NOT NULL, PRIMARY KEY (season, person)) WITHOUT ROWID");
    }

    /// <summary>All entries by the numbers of the players. Null if the file isn't complete.</summary>
    public Dictionary<long, byte[]>? ReadAll()
    {
        if (form == 0) return null;
        var all = new Dictionary<long, byte[]>();
        using var rows = Read("SELECT person, text, sum FROM entries");
        while (rows.Read())
        {
            var (person, text) = (rows.GetInt64(0), rows.GetFieldValue<byte[]>(1));
            all.Add(person, rows.GetInt64(2) == Checksum.Of(person, text) ? text
                : throw new InvalidDataException("An entry of the leaderboards is damaged"));
        }
        return all;
    }

    public void WriteAll(IReadOnlyDictionary<long, byte[]> all)
    {
        RunInTransaction(() =>
        {
            Run("DELETE FROM entries");
            foreach (var (person, text) in all) Write(person, text);
        });
        SetComplete(true);
    }

    /// <summary>Sets whether all entries are in the file. If not, its version number is 0, and <see cref="ReadAll"/> returns null.</summary>
    public void SetComplete(bool isComplete) => form = isComplete ? Form : 0;

    public void Write(long person, byte[] text) => Run("INSERT OR REPLACE INTO entries VALUES ($1, $2, $3)", person, text, Checksum.Of(person, text));

    /// <summary>The players with the highest ratings of a season.</summary>
    public List<(long person, int rating)> ReadBest(int season, int max)
    {
        var best = new List<(long, int)>();
        using var rows = Read("SELECT person, rating FROM best WHERE season = $1 ORDER BY rating DESC LIMIT $2", season, max);
        while (rows.Read()) best.Add((rows.GetInt64(0), rows.GetInt32(1)));
        return best;
    }

    public void WriteBest(int season, long person, int rating) => Run("INSERT OR REPLACE INTO best VALUES ($1, $2, $3)", season, person, rating);

    public void Remove(long person) => Run("DELETE FROM entries WHERE person = $1", person);
}
