using VL2.Gameplay.Host;

namespace VL2.Managers.Multiplayer;

/// <summary>Synchronises the clock with the server, in a match once a second. All clients of a match follow the server's time.</summary>
/// <param name="getLocalTime">A local clock in milliseconds that can't be set.</param>
/// <param name="ask">Sends the local time and the tick of the match; the answer comes to <see cref="OnPingResult"/>.</param>
public sealed class TimeSyncClient(Func<long> getLocalTime, Action<long, long> ask) : IBattleClock
{
    private const long UPDATE_PERIOD = 1000;

    /// <summary>
    /// The period outside of matches. A machine that loses power doesn't close its connections, so without this a client waiting in a room wouldn't
    /// notice it.
    /// </summary>
    private const long PeriodAtRest = 4000;

    /// <summary>When this client has last asked on this connection; null before the first time.</summary>
    private long? lastUpdateTime;

    /// <summary>Since when this client has reported its match's tick on this connection; null while it doesn't.</summary>
    private long? tellingSince;

    public TimeSyncCore core { get; } = new(getLocalTime);

    /// <summary>When this client has sent the last tick that the server has confirmed.</summary>
    public long heardTime { get; private set; }

    public long GetServerTime() => core.GetServerTime();

    long IBattleClock.now => GetServerTime();

    /// <param name="battleTick">The tick of the match; 0 before it begins. Null while no exact time is needed: then this is only a heartbeat.</param>
    public void Update(long? battleTick)
    {
        var now = getLocalTime();
        if (now < lastUpdateTime) AskAnew();
        var isBack = battleTick > 0 && tellingSince == null; // the others wait to hear that
        if (!isBack && now - lastUpdateTime <= (battleTick == null ? PeriodAtRest : UPDATE_PERIOD)) return;
        tellingSince = battleTick > 0 ? tellingSince ?? now : null;
        ask(now, battleTick ?? 0);
        lastUpdateTime = now;
    }

    /// <param name="newClientTime">When the answer arrived.</param>
    public void OnPingResult(long oldClientTime, long serverTime, long newClientTime)
    {
        if (oldClientTime >= tellingSince) heardTime = oldClientTime;
        core.AddMeasurement(oldClientTime, newClientTime, serverTime);
    }

    /// <summary>
    /// Synchronises from scratch. The known time may be wrong, because this machine has slept and its clock with it, or because it is reconnecting.
    /// </summary>
    public void AskAnew()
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
