using VL2.Gameplay.Host;

namespace VL2.Managers.Multiplayer;

/// <summary>Synchronises the clock with the server, once a second during a match. All clients of a match follow the server's time.</summary>
/// <param name="getLocalTime">A local clock in milliseconds that can't be set.</param>
/// <param name="ask">Sends the local time and the tick of the match. The response is passed to <see cref="OnPingResult"/>.</param>
public sealed class TimeSyncClient(Func<long> getLocalTime, Action<long, long> ask) : IBattleClock
{
    private const long UPDATE_PERIOD = 1000;

    /// <summary>
    /// The period outside of matches, in milliseconds. The requests also show whether the server still responds: a machine that loses power doesn't
    /// close its connections.
    /// </summary>
    private const long PeriodAtRest = 4000;

    /// <summary>The time of the last request; null if the next request is due at once.</summary>
    private long? lastUpdateTime;

    /// <summary>The time since which this client has been reporting the tick of its match; null while it doesn't.</summary>
    private long? tellingSince;

    public TimeSyncCore core { get; } = new(getLocalTime);

    /// <summary>The time at which this client sent the last tick that the server has confirmed.</summary>
    public long heardTime { get; private set; }

    public long GetServerTime() => core.GetServerTime();

    long IBattleClock.now => GetServerTime();

    /// <param name="battleTick">
    /// The tick of the match; 0 before it begins. Null while no exact time is needed, so that this is only a heartbeat.
    /// </param>
    public void Update(long? battleTick)
    {
        var now = getLocalTime();
        if (now < lastUpdateTime) AskAnew();
        var isBack = battleTick > 0 && tellingSince == null; // the other players wait for this report
        if (!isBack && now - lastUpdateTime <= (battleTick == null ? PeriodAtRest : UPDATE_PERIOD)) return;
        tellingSince = battleTick > 0 ? tellingSince ?? now : null;
        ask(now, battleTick ?? 0);
        lastUpdateTime = now;
    }

    /// <param name="newClientTime">The time at which the response arrived.</param>
    public void OnPingResult(long oldClientTime, long serverTime, long newClientTime)
    {
        if (oldClientTime >= tellingSince) heardTime = oldClientTime;
        core.AddMeasurement(oldClientTime, newClientTime, serverTime);
    }

    /// <summary>
    /// Synchronises from scratch. The known time may be wrong because the client is reconnecting, or because this machine has slept, which stops its
    /// clock.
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
