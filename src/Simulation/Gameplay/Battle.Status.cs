namespace VL2.Gameplay;

/// <summary>Whether the match waits, runs or rests.</summary>
public sealed partial class Battle
{
    private Status statusBeforePause;

    /// <summary>Somebody has paused, resumed or stopped the match.</summary>
    public event Action<Status>? onStateChanged;

    public enum Status : byte
    {
        Stopped,
        WaitingForGameStart,
        Started,
        Paused,
        Sync,
    }

    public Status status { get; private set; }

    /// <summary>Lets the match start as soon as its clock shows this time.</summary>
    public void StartAt(long time)
    {
        gameStartTime = time;
        lastUpdateTime = host.clock.now; // the first frame doesn't make up for the time of loading
        status = Status.WaitingForGameStart;
    }

    /// <summary>Starts the match at once.</summary>
    public void Start()
    {
        StartAt(host.clock.now);
        OnBattleStarted();
    }

    /// <summary>Who plays with others can't stop the time.</summary>
    /// <param name="forced">Whatever match it is.</param>
    public void Pause(bool forced = false)
    {
        if (status == Status.Paused) return;
        if (!forced && !HasMode(Mode.Replay) && (isMultiplayer || status != Status.Started)) return;
        statusBeforePause = status;
        ChangeStatus(Status.Paused);
    }

    public void Resume()
    {
        if (status == Status.Paused) ChangeStatus(statusBeforePause);
    }

    public void Play() => ChangeStatus(Status.Started);

    public void Stop() => ChangeStatus(Status.Stopped);

    private void ChangeStatus(Status next)
    {
        if (status == next) return;
        status = next;
        if (next != Status.Stopped)
            foreach (var module in moduleList) module.SetPause(next == Status.Paused);
        onStateChanged?.Invoke(next);
    }
}
