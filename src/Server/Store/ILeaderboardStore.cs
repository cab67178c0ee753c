namespace Server.Store;

/// <summary>
/// Stores the entries of leaderboards, which can be created again from the players' documents, and the best players of each season.
/// </summary>
public interface ILeaderboardStore
{
    /// <summary>All entries by the numbers of the players. Null if they have to be created again.</summary>
    Dictionary<long, byte[]>? ReadAll();

    void WriteAll(IReadOnlyDictionary<long, byte[]> all);

    /// <summary>The best players of a season with their ratings, the best first. Players who have left the server can still be among them.</summary>
    List<(long person, int rating)> ReadBest(int season, int max);

    /// <summary>Saves a change to the leaderboards. It never throws, so that a full disk affects nothing else.</summary>
    void WriteBest(int season, long person, int rating);

    /// <inheritdoc cref="WriteBest"/>
    /// <param name="text">Null for a player who is on no leaderboard.</param>
    /// <param name="version">
    /// The version of the document from which the entry is derived. A store that several servers share ignores entries from outdated documents.
    /// </param>
    void Write(long person, byte[]? text, int version);
}
