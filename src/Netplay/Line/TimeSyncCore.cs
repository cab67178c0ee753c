namespace VL2.Managers.Multiplayer;

/// <summary>
/// Finds out how far the server's clock is ahead of this machine's. Of the last hundred questions it believes the ten with the fastest
/// answers. All times are milliseconds.
/// </summary>
public sealed class TimeSyncCore(Func<long> getLocalTime)
{
    private const int Remembered = 100, Believed = 10;

    /// <summary>By so much two good clocks can drift apart while an answer is remembered.</summary>
    private const long Drift = 100;

    /// <summary>A clock that is so far behind belongs to another server, or to one that was started anew.</summary>
    private const long AnotherClock = 1000;

    private readonly HistoryEntry[] history = new HistoryEntry[Remembered];
    private int historyCurrentIndex = -1;
    private bool historyResetRequested;
    private long precision = -1;
    private long lastReportedTime;

    /// <summary>How far the server's clock is ahead of this machine's.</summary>
    public long clientToServerDelta { get; private set; }

    public bool IsSynchronized() => precision >= 0;

    public long GetLocalTime() => getLocalTime();

    /// <summary>The time of the same server never goes back. Before the first answer it is the local time.</summary>
    public long GetServerTime() => IsSynchronized()
        ? lastReportedTime = long.Max(lastReportedTime, getLocalTime() + clientToServerDelta)
        : getLocalTime();

    /// <summary>The next answer counts for all before it.</summary>
    public void RequestHistoryReset() => historyResetRequested = true;

    public void Reset()
    {
        Array.Clear(history);
        historyCurrentIndex = -1;
        precision = -1;
        clientToServerDelta = 0;
        lastReportedTime = 0;
        historyResetRequested = false;
    }

    /// <param name="serverTime">Read while the question was underway, so most likely in the middle.</param>
    public void AddMeasurement(long oldClientTime, long newClientTime, long serverTime)
    {
        if (newClientTime < oldClientTime) return;
        var rtt = newClientTime - oldClientTime;
        var entry = new HistoryEntry(serverTime + rtt / 2 - newClientTime, rtt);
        if (historyResetRequested || !IsSynchronized() || HasClockStood(entry) || IsFarBetter(entry))
        {
            historyResetRequested = false;
            Array.Fill(history, entry);
            (precision, clientToServerDelta) = (rtt, entry.delta);
            if (lastReportedTime - (newClientTime + entry.delta) > AnotherClock) lastReportedTime = 0;
            return;
        }
        historyCurrentIndex = (historyCurrentIndex + 1) % Remembered;
        var forgotten = history[historyCurrentIndex];
        history[historyCurrentIndex] = entry;
        if (forgotten.rtt <= precision || rtt <= precision) Estimate();
    }

    /// <summary>The server has read its clock while the question was underway. If that can't be true, one of the two machines has slept.</summary>
    private bool HasClockStood(HistoryEntry entry)
        => long.Abs(entry.delta - clientToServerDelta) > (entry.rtt + precision) / 2 + Drift;

    /// <summary>
    /// An answer can have waited for a server that stood still. Half of that time says nothing about the way, and would put the clock wrong for as
    /// long as such answers are believed.
    /// </summary>
    private bool IsFarBetter(HistoryEntry entry) => entry.rtt + Drift < precision / 2;

    /// <summary>Takes the average of the fastest answers. Of those that were equally fast the newer ones count.</summary>
    private void Estimate()
    {
        Span<(long rtt, int age, long delta)> entries = stackalloc (long, int, long)[Remembered];
        for (var age = 0; age < Remembered; age++)
        {
            var (delta, rtt) = history[(historyCurrentIndex - age + Remembered) % Remembered];
            entries[age] = (rtt, age, delta);
        }
        entries.Sort();
        var sum = 0L;
        foreach (var (_, _, delta) in entries[..Believed]) sum += delta;
        (precision, clientToServerDelta) = (entries[Believed - 1].rtt, sum / Believed);
    }

    private readonly record struct HistoryEntry(long delta, long rtt);
}
