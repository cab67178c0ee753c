namespace Server.Store;

/// <summary>
/// Keeps the documents of all people, and their last matches. Reading never waits for a change; a change has happened when its task ends.
/// </summary>
public interface IStore : IDisposable
{
    /// <summary>Something was damaged, so some people may be older again than they were.</summary>
    event Action? Mended;

    ISeats seats { get; }

    IBoardEntries boardEntries { get; }

    IChatLines chat { get; }

    /// <summary>Counts how often passwords were tried.</summary>
    ITallies tries { get; }

    /// <summary>Counts how often codes were tried.</summary>
    ITallies guesses { get; }

    ValueTask<byte[]?> Read(long person);

    /// <summary>The document of somebody whom another server has saved since that version, or who has letters. Null if nothing is new.</summary>
    ValueTask<byte[]?> ReadNews(long person, int version);

    /// <summary>What the game remembers for a person, unless their document is so old that it still stands there.</summary>
    ValueTask<string?> ReadMemory(long person);

    /// <summary>The person with this key.</summary>
    ValueTask<long?> Find(string key);

    /// <summary>Some of the keys that are names, in their order, and whom they belong to.</summary>
    /// <param name="after">The last key that was read; "" for the first ones.</param>
    ValueTask<(string key, long person)[]> ReadNames(string after, int most);

    /// <summary>The letters that somebody hasn't opened yet, the oldest first.</summary>
    ValueTask<StoredLetter[]> ReadLetters(long receiver);

    /// <exception cref="KeyTakenException"/>
    /// <exception cref="OutdatedException"/>
    /// <exception cref="NewerProgramException"/>
    Task Write(Change change);

    /// <summary>Keeps a match. It stays as long as it is one of the last for somebody who has played it, and there is room.</summary>
    Task Write(RecordedMatch match);

    ValueTask<RecordedMatch?> FindMatch(long id);

    /// <summary>The last matches that somebody has played, the newest first. No list needs to bring the games themselves.</summary>
    ValueTask<RecordedMatch[]> ReadMatches(long person);

    /// <summary>The best matches that have ended since then. Whoever has beaten the highest rating comes first.</summary>
    ValueTask<RecordedMatch[]> ReadBestMatches(long since);

    /// <summary>Takes the matches from somebody who has left.</summary>
    Task ForgetMatches(long person);

    /// <summary>The documents of all people. It takes long when there are many.</summary>
    IEnumerable<byte[]> ReadPeople();
}
