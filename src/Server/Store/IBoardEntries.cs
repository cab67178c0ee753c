namespace Server.Store;

/// <summary>What boards tell of people. All of it follows from their documents, from which it can be made anew.</summary>
public interface IBoardEntries
{
    /// <summary>By person. None if they have to be made anew.</summary>
    Dictionary<long, byte[]>? ReadAll();

    void WriteAll(IReadOnlyDictionary<long, byte[]> all);

    /// <summary>Those who have stood among the first of a season, also much later. Who has left keeps a place there, without a name.</summary>
    List<(long person, int rating)> ReadBest(int season, int most);

    /// <summary>It never fails: a full disk keeps nobody from anything else.</summary>
    void WriteBest(int season, long person, int rating);

    /// <inheritdoc cref="WriteBest"/>
    /// <param name="text">Null for who stands on no board.</param>
    /// <param name="version">Of the person from whom it follows. If another server has saved a later one, that counts.</param>
    void Write(long person, byte[]? text, int version);
}
