using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>Replays of matches from their commands.</summary>
public sealed partial class Module
{
    /// <summary>For how many ticks the replay of a multiplayer match continues after the decision, to show the end.</summary>
    public const int END_REPLAY_WAIT_DURATION = 151;

    /// <summary>The approximate maximum number of states stored for a replay.</summary>
    public const int STATE_HISTORY_MAX_REPLAY_COUNT = 40;

    /// <summary>Called with the tick to which the match is about to jump.</summary>
    public event Action<long>? onRewindStarted;

    /// <summary>The tick at which the replay ends.</summary>
    public long maxReplayTick { get; private set; }

    /// <summary>The number of ticks between two stored states.</summary>
    public long stateHistoryUpdatePeriod { get; private set; } = STATE_HISTORY_UPDATE_PERIOD;

    private bool keepsStates => battle.isMultiplayer || battle.HasMode(Battle.Mode.Replay);

    /// <summary>Loads the commands of a recorded match.</summary>
    /// <param name="ticks">The number of ticks played.</param>
    /// <param name="commands">The commands. Those of a multiplayer match can be in any order.</param>
    public void LoadHistoryPackages(long ticks, IEnumerable<NetworkPackage> commands)
    {
        if (battle.isMultiplayer)
            foreach (var command in commands.OrderBy(command => command.header)) eventsHistory.Add(command);
        else eventsHistory.AddInPlayedOrder(commands);
        maxReplayTick = battle.isMultiplayer ? ticks + END_REPLAY_WAIT_DURATION : ticks;
        stateHistoryUpdatePeriod = long.Max(STATE_HISTORY_UPDATE_PERIOD, maxReplayTick / STATE_HISTORY_MAX_REPLAY_COUNT);
    }

    /// <summary>
    /// Executes a recorded command of a human player at once. Computer players are simulated again, so their commands aren't needed.
    /// </summary>
    public void Repeat(NetworkPackage command)
    {
        eventsHistory.AddPlayed(command);
        RunAtOnce(command);
    }

    /// <summary>Stores a later state that another run of the same replay has reached, so that jumping there is fast.</summary>
    public void KeepState(BattleState state)
    {
        if (state.match.value.tick > statesHistory.newestTick) statesHistory.Take(state);
    }

    /// <summary>Continues a local match from an earlier state, and discards everything since then.</summary>
    public void ResumeFrom(BattleState state)
    {
        battle.RestoreState(state);
        eventsHistory.RemovePending();
        battle.maxTick = battle.tick - 1;
        battle.clock.gameStartTime = battle.host.clock.now - battle.tick * ONE_TICK_TIME_MS;
    }

    /// <summary>Executes the commands that a local match received after its last tick. No later tick will execute them.</summary>
    internal void PlayLastCommands()
    {
        while (eventsHistory.TakeNext(battle.tick) is { } command) RunAtOnce(command);
    }

    /// <summary>
    /// Jumps to a tick, even while the replay is paused. The simulation starts from the nearest earlier state, or from the current tick if that is
    /// closer. The events on the way aren't displayed.
    /// </summary>
    /// <returns>False if the host has run out of time. The next call then continues.</returns>
    public bool RewindTo(long tick)
    {
        if (statesHistory.FindClosestEntry(tick) is not { } state) return true;
        onRewindStarted?.Invoke(tick);
        battle.clock.gameStartTime = battle.host.clock.now - tick * ONE_TICK_TIME_MS;
        battle.maxTick = tick - 1;
        if (battle.tick > tick || battle.tick < state.match.value.tick) battle.RestoreState(state);
        for (var played = 0; battle.tick < long.Min(tick, maxReplayTick); played++)
        {
            if (!battle.host.canSimulateMore(played)) return false;
            battle.AdvanceTick();
        }
        return true;
    }
}
