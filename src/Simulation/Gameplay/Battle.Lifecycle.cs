using KX.Engine;
using VL2.Gameplay.Modules;

namespace VL2.Gameplay;

/// <summary>The lifecycle of a match, from loading to its end.</summary>
public sealed partial class Battle
{
    private Status statusBeforePause;

    /// <summary>Set by <see cref="Quit"/>: the seconds until the match ends, and whether the end was forced.</summary>
    private (float seconds, bool forced)? quitting;

    /// <summary>Called when the match is paused, resumed or stopped.</summary>
    public event Action<Status>? onStateChanged;

    /// <summary>Called when the match has ended. The argument tells whether the end was forced.</summary>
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

    /// <summary>Whether the match is decided, and no late command can change the result any more.</summary>
    public bool isOver => Array.TrueForAll(players.players,
        player => player.values.winner || (player.values.dead && player.values.reports.sendDefeatTimer <= 0));

    /// <summary>Loads the modules, and with them players, buildings and routes.</summary>
    public void Load()
    {
        advanceTick = true;
        LetLoad(module => module.OnLoadBegin());
        LetLoad(module => module.OnLoadEnd());
        advanceTick = false;
        startGameState.CopyFrom(currentState);
    }

    /// <summary>Starts the match when its clock reaches this time.</summary>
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

    /// <summary>Pauses the match, unless other people are playing in it.</summary>
    /// <param name="forced">Whether to pause the match in any case.</param>
    public void Pause(bool forced = false)
    {
        if (status == Status.Paused) return;
        if (!forced && !HasMode(Mode.Replay) && (!canPause || status != Status.Started)) return;
        statusBeforePause = status;
        ChangeStatus(Status.Paused);
    }

    public void Resume()
    {
        if (status == Status.Paused) ChangeStatus(statusBeforePause);
    }

    public void Play() => ChangeStatus(Status.Started);

    public void Stop() => ChangeStatus(Status.Stopped);

    /// <summary>Makes all players of this machine surrender, unless they have already won or lost.</summary>
    public void LocalForcedDefeat()
    {
        if (HasMode(Mode.Replay | Mode.Spectator)) return;
        foreach (var player in players.localPlayers)
            if (!player.values.ended) player.Surrender();
    }

    /// <param name="withTimeout">Whether the match continues for a few seconds, so that everyone sees how it ended.</param>
    public void Quit(bool forced, bool withTimeout)
    {
        if (isQuitCalled) return;
        isQuitCalled = true;
        if (HasMode(Mode.Replay) || status == Status.Stopped) return;
        reports.CollectResults();
        quitting = (withTimeout ? (environment.gorvak?.endReactionTime ?? gameMod.resultsDelay) - float.Max(0, reports.resultDelay) : 0, forced);
    }

    /// <summary>Ends the match at once if it is about to end, so that the player doesn't have to wait.</summary>
    public void QuitNow()
    {
        if (quitting is { } end) quitting = end with { seconds = 0 };
    }

    /// <summary>Unloads all modules in reverse order. If one fails, the others are still unloaded.</summary>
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

    /// <summary>Called when the clock reaches the first tick.</summary>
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
            host.watchdog.OnStep();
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
