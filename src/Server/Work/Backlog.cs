namespace Server;

/// <summary>
/// Counts what can't be saved yet. Whoever runs the server hears of it once a minute at most, however much that is, and then also when it's over.
/// </summary>
/// <param name="tell">Writes it into the log.</param>
/// <param name="getTime">The time in milliseconds.</param>
internal sealed class Backlog(Action<string> tell, Func<long> getTime)
{
    private const long Pause = 60_000;

    private readonly Lock access = new();
    private int count;
    private long? lastWord;
    private bool isKnown;

    /// <summary>Notes that something has failed, and will be tried again.</summary>
    public void Note(Exception error, bool isNew)
    {
        lock (access)
        {
            if (isNew) count++;
            if (getTime() - lastWord < Pause) return;
            (lastWord, isKnown) = (getTime(), true);
            tell($"Changes that can't be saved yet, and are tried again each second: {count}. One of them: {error.Message}");
        }
    }

    /// <summary>Notes that something doesn't wait any more.</summary>
    public void Remove()
    {
        lock (access)
        {
            if (--count > 0 || !isKnown) return;
            isKnown = false;
            tell("Nothing waits to be saved any more");
        }
    }
}
