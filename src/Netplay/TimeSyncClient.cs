namespace VL2.Managers.Multiplayer;

/// <summary>Asks the match server for its time, once a second.</summary>
/// <param name="getLocalTime">A clock of this machine that nobody sets, in milliseconds.</param>
/// <param name="ask">Sends the local time and the tick of the match; the answer comes to <see cref="OnPingResult"/>.</param>
public sealed class TimeSyncClient(Func<long> getLocalTime, Action<long, long> ask)
{
    private const long UPDATE_PERIOD = 1000;

    private long lastUpdateTime;
    private bool resetOnNextPing;

    public TimeSyncCore core { get; } = new(getLocalTime);

    /// <summary>When the last answer came; 0 before the first.</summary>
    public long lastResponseTime { get; private set; }

    public bool IsSynchronized() => core.IsSynchronized();

    public long GetServerTime() => core.GetServerTime();

    /// <summary>How long the server has been silent when it was asked last.</summary>
    public long GetPingResponseDelay() => lastResponseTime == 0 ? 0 : lastUpdateTime - lastResponseTime;

    /// <param name="battleTick">0 outside of matches.</param>
    public void Update(long battleTick)
    {
        var now = getLocalTime();
        if (now < lastUpdateTime) (lastUpdateTime, resetOnNextPing) = (now - UPDATE_PERIOD - 1, true);
        if (now - lastUpdateTime <= UPDATE_PERIOD) return;
        ask(now, battleTick);
        lastUpdateTime = now;
    }

    /// <param name="newClientTime">When the answer arrived.</param>
    public void OnPingResult(long oldClientTime, long serverTime, long newClientTime)
    {
        lastResponseTime = newClientTime;
        if (resetOnNextPing) core.Reset();
        resetOnNextPing = false;
        core.AddMeasurement(oldClientTime, newClientTime, serverTime);
    }

    public void Reset()
    {
        core.Reset();
        (lastUpdateTime, lastResponseTime) = (0, 0);
    }
}
