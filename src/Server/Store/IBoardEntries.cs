namespace Server.Store;

/// <summary>The entries of leaderboards. All of them are derived from the players' documents, from which they can be created again.</summary>
public interface IBoardEntries
{
    /// <summary>All entries by the numbers of the players. Null if they have to be created again.</summary>
    Dictionary<long, byte[]>? ReadAll();

    void WriteAll(IReadOnlyDictionary<long, byte[]> all);

    /// <summary>The best players of a season, which can be long over. Players who have left the server keep their place, without a name.</summary>
    List<(long person, int rating)> ReadBest(int season, int most);

    /// <summary>Saves a player for the leaderboards. It never throws, so that a full disk affects nothing else.</summary>
    void WriteBest(int season, long person, int rating);

    /// <inheritdoc cref="WriteBest"/>
    /// <param name="text">Null for a player who is on no leaderboard.</param>
    /// <param name="version">
    /// The version of the document from which the entry is derived. The entry is ignored if another server has already saved one from a later
    /// version.
    /// </param>
    void Write(long person, byte[]? text, int version);
}
