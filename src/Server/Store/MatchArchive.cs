namespace Server.Store;

/// <summary>Stores the last matches of all players in a separate file, since they can take much space.</summary>
internal sealed class MatchArchive(string file, long maxBytes) : IDisposable
{
    private readonly RecreatableFile<MatchesFile> matches = new(file, isNew => new(file, isNew));

    public Task Add(RecordedMatch match) => Task.Run(() => matches.Do(file => file.Add(match, maxBytes)));

    public Task DeletePlayer(long person) => Task.Run(() => matches.Do(file => file.DeletePlayer(person)));

    public RecordedMatch? Find(long id) => matches.Use(file => file.Find(id));

    public RecordedMatch[] FindOf(long person) => matches.Use(file => file.FindOf(person));

    public RecordedMatch[] FindBest(long since) => matches.Use(file => file.FindBest(since));

    public void Dispose() => matches.Dispose();
}

/// <summary>
/// A connection to the file with matches. A match is deleted when it is neither among the last ones of any player nor among the best of the week.
/// </summary>
internal sealed class MatchesFile : SqliteFile
{
    private const long Everybody = 0;

    /// <summary>The part of the file that large games can take, so that players' maps don't displace the matches of all others.</summary>
    private const double PartOfLarge = 0.25;

    private static readonly string[] tables =
    [
        "CREATE TABLE matches (number INTEGER PRIMARY KEY, id INTEGER NOT NULL UNIQUE, header BLOB NOT NULL, game BLOB NOT NULL, sum INTEGER NOT NULL)",
        "CREATE TABLE memories (person INTEGER NOT NULL, number INTEGER NOT NULL, PRIMARY KEY (person, number)) WITHOUT ROWID",
        "CREATE INDEX memoriesOfMatch ON memories (number)",
        """
        CREATE TRIGGER forgotten AFTER DELETE ON memories WHEN NOT EXISTS (SELECT 1 FROM memories WHERE number = OLD.number)
        BEGIN DELETE FROM matches WHERE number = OLD.number; END
        """,
    ];

    /// <summary>Creates the table of the best matches, which older files don't have.</summary>
    private const string Victories = """
        CREATE TABLE IF NOT EXISTS victories (number INTEGER PRIMARY KEY, time INTEGER NOT NULL, rating INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS victoriesByRating ON victories (rating, number);
        CREATE INDEX IF NOT EXISTS victoriesByTime ON victories (time);
        CREATE TRIGGER IF NOT EXISTS forgottenVictory AFTER DELETE ON matches BEGIN DELETE FROM victories WHERE number = OLD.number; END
        """;

    /// <summary>
    /// An index for the checksums. In the rows they are stored after the games, so reading them there would mean reading the games, too.
    /// </summary>
    private const string Sums = "CREATE INDEX IF NOT EXISTS sums ON matches (id, sum)";

    /// <summary>Reads matches without their games, for lists. Some games are so large that reading them would delay everybody else.</summary>
    private const string Headers
        = "SELECT id, header, (SELECT sum FROM matches same INDEXED BY sums WHERE same.id = matches.id) FROM memories JOIN matches USING (number)";

    public MatchesFile(string file, bool isNew) : base(file, tables, isNew)
    {
        Run(Victories);
        Run(Sums);
        form = Form;
    }

    /// <param name="maxBytes">If the file is larger, the oldest matches are deleted.</param>
    public void Add(RecordedMatch match, long maxBytes) => RunInTransaction(() =>
    {
        Run("INSERT INTO matches (id, header, game, sum) VALUES ($1, $2, $3, $4)", match.id, match.header, match.game, GetSum(match));
        foreach (var person in match.people)
        {
            Run("INSERT INTO memories SELECT $1, MAX(number) FROM matches", person);
            Run("""
                DELETE FROM memories WHERE person = $1
                AND number <= (SELECT number FROM memories WHERE person = $1 ORDER BY number DESC LIMIT 1 OFFSET $2)
                """, person, RecordedMatch.Remembered);
        }
        if (match.beatenRating is { } rating) AddVictory(match.time, rating);
        if (match.game.Length > RecordedMatch.LargeGameSize) ForgetLarge((long)(maxBytes * PartOfLarge));
        while (CountBytes() > maxBytes) Run("DELETE FROM memories WHERE number = (SELECT MIN(number) FROM matches)");
    });

    public RecordedMatch? Find(long id)
    {
        using var rows = Read("SELECT id, header, sum, game FROM matches WHERE id = $1", id);
        if (!rows.Read()) return null;
        var match = new RecordedMatch(id, [], rows.GetFieldValue<byte[]>(1), rows.GetFieldValue<byte[]>(3));
        return (uint)rows.GetInt64(2) == (uint)GetSum(match) ? match : throw Damaged();
    }

    /// <summary>A player's last matches, the newest first.</summary>
    public RecordedMatch[] FindOf(long person) => [.. ReadHeaders($"{Headers} WHERE person = $1 ORDER BY number DESC", person)];

    public RecordedMatch[] FindBest(long since)
        => [.. ReadHeaders($"{Headers} JOIN victories USING (number) WHERE person = 0 AND time >= $1 ORDER BY rating DESC, number DESC", since)];

    public void DeletePlayer(long person) => Run("DELETE FROM memories WHERE person = $1", person);

    private void AddVictory(long time, int rating)
    {
        // a time far in the future comes from a wrong clock, and would keep the match among the best for too long
        Run("DELETE FROM victories WHERE time < $1 OR time > $2", time - RecordedMatch.bestMilliseconds, time + RecordedMatch.bestMilliseconds);
        Run("INSERT INTO victories SELECT MAX(number), $1, $2 FROM matches", time, rating);
        Run("INSERT INTO memories SELECT $1, MAX(number) FROM matches", Everybody);
        Run("DELETE FROM memories WHERE person = $1 AND number NOT IN (SELECT number FROM victories ORDER BY rating DESC, number DESC LIMIT $2)",
            Everybody, RecordedMatch.Remembered);
    }

    /// <summary>Deletes the oldest matches with large games, if all large games together take more than this many bytes.</summary>
    private void ForgetLarge(long maxBytes) => Run("""
        DELETE FROM memories WHERE number IN (SELECT number FROM
            (SELECT number, SUM(length(game)) OVER (ORDER BY number DESC) AS bytes FROM matches WHERE length(game) > $1) WHERE bytes > $2)
        """, RecordedMatch.LargeGameSize, maxBytes);

    private IEnumerable<RecordedMatch> ReadHeaders(string command, long value)
    {
        using var rows = Read(command, value);
        while (rows.Read())
        {
            var match = new RecordedMatch(rows.GetInt64(0), [], rows.GetFieldValue<byte[]>(1), game: []);
            var sum = rows.GetInt64(2) >> 32;
            if (sum != 0 && sum != GetSum(match) >> 32) throw Damaged(); // older files have no checksum of the header alone
            yield return match;
        }
    }

    /// <summary>The checksum of the header in the upper half, and that of everything in the lower one.</summary>
    private static long GetSum(RecordedMatch match)
        => Checksum.Of(match.id, match.header) << 32 | Checksum.Of(match.id, [.. match.header, .. match.game]);

    private static InvalidDataException Damaged() => new("A match is damaged");
}
