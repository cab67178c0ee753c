using VL2.Gameplay.Host;

namespace VL2.Managers.Multiplayer;

/// <summary>Asks the server for its time, in a match once a second. All clients of a match follow that.</summary>
/// <param name="getLocalTime">A clock of this machine that nobody sets, in milliseconds.</param>
/// <param name="ask">Sends the local time and the tick of the match; the answer comes to <see cref="OnPingResult"/>.</param>
public sealed class TimeSyncClient(Func<long> getLocalTime, Action<long, long> ask) : IBattleClock
{
    private const long UPDATE_PERIOD = 1000;

    /// <summary>A machine that has lost its power closes no line: whoever waits in a room notices it only by this.</summary>
    private const long PeriodAtRest = 4000;

    /// <summary>When it has asked on this line; null before the first time.</summary>
    private long? lastUpdateTime;

    /// <summary>Since when this client has told on this line where its match is; null while it doesn't.</summary>
    private long? tellingSince;

    public TimeSyncCore core { get; } = new(getLocalTime);

    /// <summary>When this client has last told where its match is, and the server has heard that.</summary>
    public long heardTime { get; private set; }

    public long GetServerTime() => core.GetServerTime();

    long IBattleClock.now => GetServerTime();

    /// <param name="battleTick">0 before a match begins. Null while nothing depends on the time: then this is only a sign of life.</param>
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
    /// What is known of the time may be wrong: this machine has slept, and its clock with it, or looks for its way back to the server.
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
