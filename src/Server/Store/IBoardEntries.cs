namespace Server.Store;

/// <summary>What boards tell of people. All of it follows from their documents, from which it can be made anew.</summary>
public interface IBoardEntries
{
    /// <summary>All entries by the numbers of people. None if they have to be made anew.</summary>
    Dictionary<long, byte[]>? ReadAll();

    void WriteAll(IReadOnlyDictionary<long, byte[]> all);

    /// <summary>People who have stood among the first of a season, also much later. Those who have left keep a place there, without a name.</summary>
    List<(long person, int rating)> ReadBest(int season, int most);

    /// <summary>Keeps a place among the first. It never fails: a full disk keeps nobody from anything else.</summary>
    void WriteBest(int season, long person, int rating);

    /// <inheritdoc cref="WriteBest"/>
    /// <param name="text">Null for somebody who stands on no board.</param>
    /// <param name="version">The version of the person from whom the entry follows. If another server has saved a later one, that counts.</param>
    void Write(long person, byte[]? text, int version);
}
