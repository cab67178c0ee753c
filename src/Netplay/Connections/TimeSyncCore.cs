namespace VL2.Managers.Multiplayer;

/// <summary>
/// Measures how far the server's clock is ahead of this machine's clock, from the ten fastest of the last hundred round trips. All times are in
/// milliseconds.
/// </summary>
public sealed class TimeSyncCore(Func<long> getLocalTime)
{
    private const int Remembered = 100, BestCount = 10;

    /// <summary>How far two good clocks can drift apart while a measurement is kept.</summary>
    private const long Drift = 100;

    /// <summary>
    /// If a new measurement is this far behind the last reported time, the reported time goes back. This can happen on another server.
    /// </summary>
    private const long AnotherClock = 1000;

    private readonly HistoryEntry[] history = new HistoryEntry[Remembered];
    private int historyCurrentIndex = -1;
    private bool historyResetRequested;
    private long precision = -1;
    private long lastReportedTime;

    /// <summary>How far the server's clock is ahead of this machine's clock.</summary>
    public long clientToServerDelta { get; private set; }

    public bool IsSynchronized() => precision >= 0;

    public long GetLocalTime() => getLocalTime();

    /// <summary>The server's time; before the first response, the local time. Small corrections never make it go back.</summary>
    public long GetServerTime() => IsSynchronized()
        ? lastReportedTime = long.Max(lastReportedTime, getLocalTime() + clientToServerDelta)
        : getLocalTime();

    /// <summary>Lets the next measurement replace all earlier ones.</summary>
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

    /// <param name="serverTime">The server's time when it responded, most likely in the middle of the round trip.</param>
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

    /// <summary>
    /// Whether one of the two clocks has stood still because its machine has slept. Then the difference between the clocks has changed by more than
    /// the round trips can explain.
    /// </summary>
    private bool HasClockStood(HistoryEntry entry)
        => long.Abs(entry.delta - clientToServerDelta) > (entry.rtt + precision) / 2 + Drift;

    /// <summary>Whether this round trip was so much faster than the earlier ones that their results are too inaccurate to keep.</summary>
    private bool IsFarBetter(HistoryEntry entry) => entry.rtt + Drift < precision / 2;

    /// <summary>Averages the clock differences of the fastest round trips. Among equally fast ones, newer round trips are preferred.</summary>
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
        foreach (var (_, _, delta) in entries[..BestCount]) sum += delta;
        (precision, clientToServerDelta) = (entries[BestCount - 1].rtt, sum / BestCount);
    }

    private readonly record struct HistoryEntry(long delta, long rtt);
}
