namespace Server.Store;

/// <summary>Stores the documents of all people, and their last matches. A change is saved when the returned task has completed.</summary>
public interface IStore : IDisposable
{
    /// <summary>Raised when damaged data was repaired, so that some documents may be older than before.</summary>
    event Action? Repaired;

    IContestStore contestStore { get; }

    ILeaderboardStore leaderboardStore { get; }

    IChatStore chat { get; }

    /// <summary>The counters of <see cref="Accounts.PasswordAttemptLimit"/>, such as those for passwords.</summary>
    IAttemptCounters passwordAttempts { get; }

    /// <summary>Counts attempts to enter gift codes, and codes that move a player to another machine.</summary>
    IAttemptCounters codeAttempts { get; }

    ValueTask<byte[]?> Read(long person);

    /// <summary>
    /// The document of a person if another server may have changed it after this version, or stored a letter for the person; otherwise null.
    /// </summary>
    ValueTask<byte[]?> ReadIfChanged(long person, int version);

    /// <summary>The text that the client stores about a person. Null if there is none, or if an old document still contains it.</summary>
    ValueTask<string?> ReadMemory(long person);

    /// <summary>The number of the person with this key; null if nobody has it.</summary>
    ValueTask<long?> Find(string key);

    /// <summary>The keys of the next names in sorted order, with the people to whom they belong.</summary>
    /// <param name="after">The last key that was read; "" for the first ones.</param>
    ValueTask<(string key, long person)[]> ReadNames(string after, int max);

    /// <summary>The letters that a person hasn't opened yet, the oldest first.</summary>
    ValueTask<StoredLetter[]> ReadLetters(long receiver);

    /// <exception cref="KeyTakenException"/>
    /// <exception cref="OutdatedException"/>
    /// <exception cref="NewerProgramException"/>
    Task Write(Change change);

    /// <summary>Stores a match. Older ones may be deleted.</summary>
    Task Write(RecordedMatch match);

    ValueTask<RecordedMatch?> FindMatch(long id);

    /// <summary>The last matches of a player, the newest first. Their <see cref="RecordedMatch.game"/> can be empty.</summary>
    ValueTask<RecordedMatch[]> ReadMatches(long person);

    /// <summary>The best matches that have ended since this time. The one in which the highest rating was beaten comes first.</summary>
    ValueTask<RecordedMatch[]> ReadBestMatches(long since);

    /// <summary>Empties a player's list of last matches.</summary>
    Task DeleteMatches(long person);

    /// <summary>The documents of all people. Reading them takes long if there are many.</summary>
    IEnumerable<byte[]> ReadPeople();
}
