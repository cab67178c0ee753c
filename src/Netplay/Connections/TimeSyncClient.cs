using VL2.Gameplay.Host;

namespace VL2.Managers.Multiplayer;

/// <summary>Synchronises the clock with the server, once a second during a match. All clients of a match follow the server's time.</summary>
/// <param name="getLocalTime">A monotonic local clock, in milliseconds.</param>
/// <param name="ask">Sends the local time and the tick of the match. The response is passed to <see cref="OnPingResult"/>.</param>
public sealed class TimeSyncClient(Func<long> getLocalTime, Action<long, long> ask) : IBattleClock
{
    private const long UPDATE_PERIOD = 1000;

    /// <summary>
    /// Milliseconds between two requests for the server's time while there is neither a match nor a search for one. The requests also reveal a server
    /// that has lost power, since it can't close its connections.
    /// </summary>
    private const long PeriodAtRest = 4000;

    /// <summary>The time of the last request; null if the next request is due at once.</summary>
    private long? lastUpdateTime;

    /// <summary>The time since which this client has been reporting the tick of its match; null while it doesn't.</summary>
    private long? reportingSince;

    public TimeSyncCore core { get; } = new(getLocalTime);

    /// <summary>The time at which this client sent the last tick that the server has confirmed.</summary>
    public long confirmedTime { get; private set; }

    public long GetServerTime() => core.GetServerTime();

    long IBattleClock.now => GetServerTime();

    /// <param name="battleTick">
    /// The tick of the match; 0 while the match doesn't run on this client. Null while there is neither a match nor a search for one.
    /// </param>
    public void Update(long? battleTick)
    {
        var now = getLocalTime();
        if (now < lastUpdateTime) Resync();
        var isBack = battleTick > 0 && reportingSince == null; // ask at once, since the server waits for this client's tick
        if (!isBack && now - lastUpdateTime <= (battleTick == null ? PeriodAtRest : UPDATE_PERIOD)) return;
        reportingSince = battleTick > 0 ? reportingSince ?? now : null;
        ask(now, battleTick ?? 0);
        lastUpdateTime = now;
    }

    /// <param name="newClientTime">The time at which the response arrived.</param>
    public void OnPingResult(long oldClientTime, long serverTime, long newClientTime)
    {
        if (oldClientTime >= reportingSince) confirmedTime = oldClientTime;
        core.AddMeasurement(oldClientTime, newClientTime, serverTime);
    }

    /// <summary>
    /// Measures the server's time again from scratch. Called when the earlier measurements may be wrong, for example on a new connection.
    /// </summary>
    public void Resync()
    {
        lastUpdateTime = null;
        core.RequestHistoryReset();
    }

    public void Reset()
    {
        lastUpdateTime = null;
        core.Reset();
    }
}
