namespace Server;

/// <summary>Counts the changes that can't be saved yet, and logs their number at most once a minute.</summary>
/// <param name="log">Writes to the log.</param>
/// <param name="getTime">The time in milliseconds.</param>
internal sealed class SaveBacklog(Action<string> log, Func<long> getTime)
{
    private const long Pause = 60_000;

    private readonly Lock mutex = new();
    private int count;
    private long? lastWord;
    private bool isKnown;

    /// <summary>Called when saving has failed, and will be tried again.</summary>
    public void OnFailed(Exception error, bool isNew)
    {
        lock (mutex)
        {
            if (isNew) count++;
            if (getTime() - lastWord < Pause) return;
            (lastWord, isKnown) = (getTime(), true);
            log($"{count} changes can't be saved yet, and are tried again each second. The last error: {error.Message}");
        }
    }

    /// <summary>Called when a change no longer waits.</summary>
    public void Remove()
    {
        lock (mutex)
        {
            if (--count > 0 || !isKnown) return;
            isKnown = false;
            log("All waiting changes are saved");
        }
    }
}
