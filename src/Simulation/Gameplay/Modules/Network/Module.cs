using KX.Engine;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay.Modules.Network;

/// <summary>
/// Plays the commands of all players, each at its tick. When one arrives too late, the match goes back to an earlier state and
/// comes forward again with it.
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

    /// <summary>Whether the match has gone back in this frame.</summary>
    public bool isRestoring { get; private set; }

    /// <summary>Begins a frame: goes back if a command came late, so that the ticks since then are simulated again.</summary>
    /// <returns>The tick before which the frame ends.</returns>
    public long UpdateTicks()
    {
        var lateTick = eventsHistory.TakeLateTick();
        isRestoring = lateTick < battle.tick;
        if (isRestoring) GoBackBefore(lateTick!.Value);
        return GetDueTick();
    }

    /// <summary>Keeps the state when it is time to, and plays the commands of the tick.</summary>
    public void BeginTick()
    {
        var tick = battle.tick;
        battle.values.earlyCommands = 0;
        if (keepsStates && tick % stateHistoryUpdatePeriod == 0 && tick > statesHistory.newestTick) statesHistory.Store(battle.currentState);
        while (eventsHistory.TakeNext(tick) is { } command) targets.Run(command);
    }

    /// <summary>
    /// Keeps fewer states, which reach back as far as always. That needs less memory, but the way forward is longer when a command comes late.
    /// </summary>
    /// <param name="period">How many ticks lie between two of them.</param>
    public void KeepFewStates(int period)
    {
        stateHistoryUpdatePeriod = period;
        statesHistory = new(STATE_HISTORY_UPDATE_PERIOD * STATE_HISTORY_ENTRIES_COUNT / period + 1);
    }

    /// <summary>A line for each state that is kept, the latest last: where two machines differ, the match has gone two ways.</summary>
    public IEnumerable<string> DescribeStates() => statesHistory.all.Select(state => $"{state.match.value.tick}: {state.GetFullHash():x16}");

    /// <summary>The oldest tick to which the match can go back, or -1.</summary>
    public long GetOldestEntryTick() => statesHistory.oldestTick;

    /// <summary>The tick to which the next frame will go back, or -1.</summary>
    public long GetOldestEventTick() => eventsHistory.lateTick ?? -1;

    /// <summary>Lets the next frame go back to this tick, if not further.</summary>
    public void SetOldestEventTick(long tick) => eventsHistory.MarkLate(tick);

    /// <summary>Finds what to tell those who compare the clients: the latest state before a tick, each only once.</summary>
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

    /// <summary>Lets the commands since that state be played again.</summary>
    public override void OnStateRestored() => eventsHistory.GoBackTo(battle.tick, battle.values.earlyCommands);

    public override void OnUnload()
    {
        eventsHistory.Clear();
        statesHistory.Clear();
    }

    /// <summary>Forgets the commands. The match server will send them again.</summary>
    internal void DiscardAllEvents() => eventsHistory.Clear();

    /// <summary>Lets the next frame go back to the first tick, and play all commands that are known by then.</summary>
    internal void BeginAgain()
    {
        statesHistory.Clear();
        eventsHistory.MarkLate(0);
    }

    /// <summary>
    /// The tick to which the clock has come: all ticks before it should have been played. A server can tell any time, but none leads a match
    /// for longer than the longest.
    /// </summary>
    internal long GetDueTick()
    {
        var tick = (battle.host.clock.now - battle.clock.gameStartTime) / ONE_TICK_TIME_MS;
        return battle.session.isLed ? long.Min(tick, MatchScript.LongestMatch) : tick;
    }

    private void GoBackBefore(long lateTick)
    {
        if (statesHistory.FindClosestEntry(lateTick) is { } state)
        {
            GoBackTo(state);
            return;
        }
        if (lateTick > 0)
            Log.Warning($"Missing history entry for tick [{lateTick}], while current tick is [{battle.tick}] and oldest history tick is [{GetOldestEntryTick()}].");
        GoBackTo(battle.startGameState);
    }

    private void GoBackTo(BattleState state)
    {
        statesHistory.InvalidateEntriesAfterTick(state.match.value.tick);
        battle.RestoreState(state);
    }
}
