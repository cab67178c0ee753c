using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>Matches that are played again from their commands.</summary>
public sealed partial class Module
{
    /// <summary>How many ticks the replay of a match with others goes on after the match was decided, to show how it has ended.</summary>
    public const int END_REPLAY_WAIT_DURATION = 151;

    /// <summary>How many states are spread over a replay.</summary>
    public const int STATE_HISTORY_MAX_REPLAY_COUNT = 40;

    /// <summary>A replay goes to another tick: whoever shows it begins anew.</summary>
    public event Action<long>? onRewindStarted;

    /// <summary>The tick at which a replay ends.</summary>
    public long maxReplayTick { get; private set; }

    /// <summary>How many ticks lie between two states that are kept.</summary>
    public long stateHistoryUpdatePeriod { get; private set; } = STATE_HISTORY_UPDATE_PERIOD;

    private bool keepsStates => battle.isMultiplayer || battle.HasMode(Battle.Mode.Replay);

    /// <summary>Takes the commands of a recorded match.</summary>
    /// <param name="ticks">How many ticks were played.</param>
    /// <param name="commands">The commands. Those of a match with others can come in any order, as the match server has kept them.</param>
    public void LoadHistoryPackages(long ticks, IEnumerable<NetworkPackage> commands)
    {
        if (battle.isMultiplayer)
            foreach (var command in commands.OrderBy(command => command.header)) eventsHistory.Add(command);
        else eventsHistory.AddInPlayedOrder(commands);
        maxReplayTick = battle.isMultiplayer ? ticks + END_REPLAY_WAIT_DURATION : ticks;
        stateHistoryUpdatePeriod = long.Max(STATE_HISTORY_UPDATE_PERIOD, maxReplayTick / STATE_HISTORY_MAX_REPLAY_COUNT);
    }

    /// <summary>
    /// Gives a command of a match on one machine once more, between the same ticks. The computer players there aren't told what to do: they think
    /// again.
    /// </summary>
    public void Repeat(NetworkPackage command)
    {
        eventsHistory.AddPlayed(command);
        RunAtOnce(command);
    }

    /// <summary>
    /// Takes over a later state of the same replay, which another run of it has reached: so the way to what follows is short.
    /// </summary>
    public void KeepState(BattleState state)
    {
        if (state.match.value.tick > statesHistory.newestTick) statesHistory.Take(state);
    }

    /// <summary>Lets a match on one machine go on from an earlier moment, as if nothing had happened since then.</summary>
    public void GoOnFrom(BattleState state)
    {
        battle.RestoreState(state);
        eventsHistory.ForgetNext();
        battle.maxTick = battle.tick - 1;
        battle.clock.gameStartTime = battle.host.clock.now - battle.tick * ONE_TICK_TIME_MS;
    }

    /// <summary>Plays the commands that a match on one machine has followed after its last tick, since no tick plays them.</summary>
    internal void PlayLastCommands()
    {
        while (eventsHistory.TakeNext(battle.tick) is { } command) RunAtOnce(command);
    }

    /// <summary>
    /// Goes to the nearest state before a tick, if that isn't the present one, and forward from there, also while the replay
    /// rests. Nobody hears or sees what happens on the way.
    /// </summary>
    /// <returns>Whether the replay is there. A battle that needs too long for the way goes on with the next call.</returns>
    public bool RewindTo(long tick)
    {
        if (statesHistory.FindClosestEntry(tick) is not { } state) return true;
        onRewindStarted?.Invoke(tick);
        battle.clock.gameStartTime = battle.host.clock.now - tick * ONE_TICK_TIME_MS;
        battle.maxTick = tick - 1;
        if (battle.tick > tick || battle.tick < state.match.value.tick) battle.RestoreState(state);
        for (var played = 0; battle.tick < long.Min(tick, maxReplayTick); played++)
        {
            if (!battle.host.hasTimeAfter(played)) return false;
            battle.AdvanceTick();
        }
        return true;
    }
}
