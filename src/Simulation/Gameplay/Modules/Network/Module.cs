using KX.Engine;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay.Modules.Network;

/// <summary>
/// Executes the commands of all players, each in the tick for which it was given. If a command arrives after its tick, the match goes back to an
/// earlier state, and is simulated again with this command.
/// </summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    public const float ONE_TICK_TIME = 0.033f;
    public const int ONE_TICK_TIME_MS = 33;
    public const int STATE_HISTORY_UPDATE_PERIOD = 10;
    public const int STATE_HISTORY_ENTRIES_COUNT = 60;

    internal readonly CommandTargets targets = new(battle);
    private readonly EventsHistory eventsHistory = new();
    private StatesHistory statesHistory = new(STATE_HISTORY_ENTRIES_COUNT);
    private long lastReportedTick = -1;

    /// <summary>Whether the match has gone back to an earlier state at the start of this frame.</summary>
    public bool isRestoring { get; private set; }

    /// <summary>
    /// Starts a frame. If a tick must be simulated again, for example because of a late command, the match goes back to an earlier state.
    /// </summary>
    /// <returns>The first tick that isn't due yet. The frame ends before it.</returns>
    public long UpdateTicks()
    {
        var lateTick = eventsHistory.TakeLateTick();
        isRestoring = lateTick < battle.tick;
        if (isRestoring) RollBackBefore(lateTick!.Value);
        return GetDueTick();
    }

    /// <summary>Stores the state if it is due, and executes the commands of the tick.</summary>
    public void BeginTick()
    {
        var tick = battle.tick;
        battle.values.earlyCommands = 0;
        if (keepsStates && tick % stateHistoryUpdatePeriod == 0 && tick > statesHistory.newestTick) statesHistory.Store(battle.currentState);
        while (eventsHistory.TakeNext(tick) is { } command) targets.Run(command);
    }

    /// <summary>
    /// Stores fewer states for the same period of time. This saves memory, but more ticks must be simulated again when a command comes late.
    /// </summary>
    /// <param name="period">The number of ticks between two states.</param>
    public void SetStatePeriod(int period)
    {
        stateHistoryUpdatePeriod = period;
        statesHistory = new(STATE_HISTORY_UPDATE_PERIOD * STATE_HISTORY_ENTRIES_COUNT / period + 1);
    }

    /// <summary>Returns the tick and the hash of each stored state for debugging, newest last.</summary>
    public IEnumerable<string> DescribeStates() => statesHistory.all.Select(state => $"{state.match.value.tick}: {state.GetFullHash():x16}");

    /// <summary>The tick of the oldest stored state to which the match can go back, or -1.</summary>
    public long GetOldestEntryTick() => statesHistory.oldestTick;

    /// <summary>The earliest tick marked as late, or -1. The next frame goes back to it if it has already been simulated.</summary>
    public long GetOldestEventTick() => eventsHistory.lateTick ?? -1;

    /// <summary>Makes the next frame go back at least to this tick.</summary>
    public void SetOldestEventTick(long tick) => eventsHistory.MarkLate(tick);

    /// <summary>
    /// Finds the hash of a stored state before a tick, so that the states of all clients can be compared. Each state is reported only once.
    /// </summary>
    public bool GetStateHash(long tick, out int hash, out long foundTick)
    {
        (hash, foundTick) = (0, 0);
        if (statesHistory.FindClosestEntry(tick) is not { } state) return false;
        foundTick = state.match.value.tick;
        if (foundTick <= 0 || foundTick >= tick || foundTick <= lastReportedTick) return false;
        hash = state.GetStateHash();
        lastReportedTick = foundTick;
        return true;
    }

    /// <summary>Schedules the commands since the restored state again.</summary>
    public override void OnStateRestored() => eventsHistory.RollBackTo(battle.tick, battle.values.earlyCommands);

    public override void OnUnload()
    {
        eventsHistory.Clear();
        statesHistory.Clear();
    }

    /// <summary>Removes all commands. The match server will send them again.</summary>
    internal void DiscardAllEvents() => eventsHistory.Clear();

    /// <summary>Restarts the match in the next frame, with all commands known by then.</summary>
    internal void Restart()
    {
        statesHistory.Clear();
        eventsHistory.MarkLate(0);
    }

    /// <summary>
    /// The tick that the clock has reached. Only the ticks before it are due. In a match on a server it is limited, in case the server sends a wrong
    /// time.
    /// </summary>
    internal long GetDueTick()
    {
        var tick = (battle.host.clock.now - battle.clock.gameStartTime) / ONE_TICK_TIME_MS;
        return battle.session.isHosted ? long.Min(tick, ReplayData.MaxTicks) : tick;
    }

    private void RollBackBefore(long lateTick)
    {
        if (statesHistory.FindClosestEntry(lateTick) is { } state)
        {
            RollBackTo(state);
            return;
        }
        if (lateTick > 0)
            Log.Warning($"Missing history entry for tick [{lateTick}], while current tick is [{battle.tick}] "
                + $"and oldest history tick is [{GetOldestEntryTick()}].");
        RollBackTo(battle.startGameState);
    }

    private void RollBackTo(BattleState state)
    {
        statesHistory.InvalidateEntriesAfterTick(state.match.value.tick);
        battle.RestoreState(state);
    }
}
