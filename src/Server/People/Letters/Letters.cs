using Server.Store;

namespace Server.People;

/// <summary>How far somebody has come with their letters.</summary>
public sealed class Letters
{
    /// <summary>
    /// The highest number among those that they have sent, and among those that they have opened. A file that is mended from parts of different
    /// times knows by these which letters still count.
    /// </summary>
    public long lastSent, lastOpened;

    // The store has these in a table of their own. What a call has opened and sent changes there when the person is saved.
    internal StoredLetter[] waiting = [];
    internal readonly List<StoredLetter> opened = [], sent = [];
}
