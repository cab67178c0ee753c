using KX.Engine;
using VL2.Gameplay.Modules;

namespace VL2.Gameplay;

/// <summary>From loading to the end: whether the match waits, runs or rests.</summary>
public sealed partial class Battle
{
    private Status statusBeforePause;

    /// <summary>Set once somebody has called <see cref="Quit"/>: the seconds until the end, and whether it was forced.</summary>
    private (float seconds, bool forced)? quitting;

    /// <summary>Somebody has paused, resumed or stopped the match.</summary>
    public event Action<Status>? onStateChanged;

    /// <summary>The match has ended. Listeners hear whether that was forced.</summary>
    public event Action<bool>? onQuit;

    public enum Status : byte
    {
        Stopped,
        WaitingForGameStart,
        Started,
        Paused,
        Sync,
    }

    public Status status { get; private set; }

    public bool isQuitCalled { get; private set; }

    /// <summary>The match is decided, and the last moment in which a late command could turn it has passed.</summary>
    public bool isOver => Array.TrueForAll(players.players,
        player => player.values.winner || (player.values.dead && player.values.reports.sendDefeatTimer <= 0));

    /// <summary>Builds the match: its players, buildings and ways.</summary>
    public void Load()
    {
        advanceTick = true;
        LetLoad(module => module.OnLoadBegin());
        LetLoad(module => module.OnLoadEnd());
        advanceTick = false;
        startGameState.CopyFrom(currentState);
    }

    /// <summary>Lets the match start as soon as its clock shows this time.</summary>
    public void StartAt(long time)
    {
        clock.StartAt(time);
        status = Status.WaitingForGameStart;
    }

    /// <summary>Starts the match at once.</summary>
    public void Start()
    {
        StartAt(host.clock.now);
        OnBattleStarted();
    }

    /// <summary>Stops the time, unless the match is one with others.</summary>
    /// <param name="forced">Stops the time in any match.</param>
    public void Pause(bool forced = false)
    {
        if (status == Status.Paused) return;
        if (!forced && !HasMode(Mode.Replay) && (!canRest || status != Status.Started)) return;
        statusBeforePause = status;
        ChangeStatus(Status.Paused);
    }

    public void Resume()
    {
        if (status == Status.Paused) ChangeStatus(statusBeforePause);
    }

    public void Play() => ChangeStatus(Status.Started);

    public void Stop() => ChangeStatus(Status.Stopped);

    /// <summary>Lets all give up who still play at this machine.</summary>
    public void LocalForcedDefeat()
    {
        if (HasMode(Mode.Replay | Mode.Spectator)) return;
        foreach (var player in players.localPlayers)
            if (!player.values.ended) player.Surrender();
    }

    /// <param name="withTimeout">Lets the match go on for a moment, so that everybody sees how it ended.</param>
    public void Quit(bool forced, bool withTimeout)
    {
        if (isQuitCalled) return;
        isQuitCalled = true;
        if (HasMode(Mode.Replay) || status == Status.Stopped) return;
        reports.CollectResults();
        quitting = (withTimeout ? (environment.gorvak?.farewell ?? gameMod.farewell) - float.Max(0, reports.timeInDoubt) : 0, forced);
    }

    /// <summary>Ends a match at once that is about to end: whoever has seen enough doesn't have to wait.</summary>
    public void HurryQuit()
    {
        if (quitting is { } end) quitting = end with { seconds = 0 };
    }

    /// <summary>Ends all modules, in reverse order. One that fails doesn't keep the others from it.</summary>
    public void Unload()
    {
        for (var i = moduleList.Count - 1; i >= 0; i--)
        {
            try
            {
                moduleList[i].OnUnload();
            }
            catch (Exception error)
            {
                Log.Error($"{moduleList[i].name} failed to unload: {error.Message}", error);
            }
        }
    }

    /// <summary>The clock has come to the first tick.</summary>
    internal void OnBattleStarted()
    {
        status = Status.Started;
        results.startBattleTime = host.clock.now;
        advanceTick = true;
        foreach (var module in moduleList) module.OnBattleStarted();
        advanceTick = false;
        startGameState.CopyFrom(currentState);
    }

    internal void UpdateQuitting(float deltaTime)
    {
        if (quitting is not { } end) return;
        quitting = end with { seconds = end.seconds - deltaTime };
        if (end.seconds > deltaTime) return;
        quitting = null;
        status = Status.Stopped;
        foreach (var module in moduleList) module.OnBattleEnded();
        var listeners = onQuit;
        onQuit = null;
        listeners?.Invoke(end.forced);
    }

    private void LetLoad(Action<ModuleBase> step)
    {
        foreach (var module in moduleList)
        {
            step(module);
            host.work.OnStep();
        }
    }

    private void ChangeStatus(Status next)
    {
        if (status == next) return;
        if (status == Status.Paused || next == Status.Paused) session.OnPaused(next == Status.Paused);
        status = next;
        if (next != Status.Stopped)
            foreach (var module in moduleList) module.SetPause(next == Status.Paused);
        onStateChanged?.Invoke(next);
    }
}
