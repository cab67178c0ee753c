namespace Server.Store;

/// <summary>
/// Stores the documents of all people, and their last matches. Reading never waits for a change. A change is saved when its task has completed.
/// </summary>
public interface IStore : IDisposable
{
    /// <summary>Raised when damaged data was repaired, so that some documents may be older than before.</summary>
    event Action? Mended;

    ISeats seats { get; }

    IBoardEntries boardEntries { get; }

    IChatLines chat { get; }

    /// <summary>Counts attempts to enter a password.</summary>
    ITallies tries { get; }

    /// <summary>Counts attempts to enter a code.</summary>
    ITallies guesses { get; }

    ValueTask<byte[]?> Read(long person);

    /// <summary>
    /// The document of a person if another server has saved a later version, or if they have letters. Null if there is nothing new.
    /// </summary>
    ValueTask<byte[]?> ReadNews(long person, int version);

    /// <summary>
    /// The text that the client stores about a person. Null if there is none, or if it is still a part of their document, as in old ones.
    /// </summary>
    ValueTask<string?> ReadMemory(long person);

    /// <summary>The person with this key.</summary>
    ValueTask<long?> Find(string key);

    /// <summary>Some of the keys that are names, in their order, with the people to whom they belong.</summary>
    /// <param name="after">The last key that was read; "" for the first ones.</param>
    ValueTask<(string key, long person)[]> ReadNames(string after, int most);

    /// <summary>The letters that a person hasn't opened yet, the oldest first.</summary>
    ValueTask<StoredLetter[]> ReadLetters(long receiver);

    /// <exception cref="KeyTakenException"/>
    /// <exception cref="OutdatedException"/>
    /// <exception cref="NewerProgramException"/>
    Task Write(Change change);

    /// <summary>Stores a match. It is kept as long as it is one of the last matches of any of its players, and there is room.</summary>
    Task Write(RecordedMatch match);

    ValueTask<RecordedMatch?> FindMatch(long id);

    /// <summary>The last matches of a player, the newest first. They needn't contain the recorded games.</summary>
    ValueTask<RecordedMatch[]> ReadMatches(long person);

    /// <summary>The best matches that have ended since this time, ordered by the highest rating that was beaten.</summary>
    ValueTask<RecordedMatch[]> ReadBestMatches(long since);

    /// <summary>Removes the matches of a player who has left.</summary>
    Task ForgetMatches(long person);

    /// <summary>The documents of all people. Reading them takes long if there are many.</summary>
    IEnumerable<byte[]> ReadPeople();
}
