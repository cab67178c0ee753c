using VL2.Gameplay.Modules.Network;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay;

/// <summary>The way of the state from tick to tick, and back.</summary>
public sealed partial class Battle
{
    /// <summary>The next tick to simulate, or the one that is being simulated.</summary>
    public long tick => values.tick;

    /// <summary>The last tick that was ever simulated.</summary>
    public long maxTick { get; internal set; } = -1;

    /// <summary>Whether ticks are simulated that were simulated before, such as after a late command.</summary>
    public bool isRestoring => tick <= maxTick;

    /// <summary>True while the simulation runs: what is drawn by chance then is the same for everybody.</summary>
    public bool advanceTick { get; internal set; }

    /// <summary>
    /// The state before the first tick. A match that has gone wrong begins again from here, with all its commands.
    /// </summary>
    public BattleState startGameState { get; } = new();

    /// <summary>For tests.</summary>
    public StateGuard? guard { get; set; }

    /// <summary>Simulates the next tick.</summary>
    public void AdvanceTick()
    {
        advanceTick = true;
        host.work.OnTick();
        network.BeginTick();
        time.scales.BeginTick();
        foreach (var module in moduleList)
        {
            module.AdvanceTick(Module.ONE_TICK_TIME * time.GetTimeScale(module.group) * time.GetSpeedFactor());
            host.work.OnStep();
        }
        maxTick = long.Max(maxTick, tick);
        values.tick++;
        advanceTick = false;
    }

    /// <summary>A copy of the state at the start of the next tick.</summary>
    public BattleState SaveState()
    {
        var state = new BattleState();
        state.CopyFrom(currentState);
        return state;
    }

    /// <summary>
    /// Puts another state in the place of the present one. The match goes on with the tick at whose start it was taken.
    /// </summary>
    public void RestoreState(BattleState state)
    {
        currentState.CopyFrom(state);
        foreach (var module in moduleList) module.OnStateRestored();
        news.OnStateRestored();
    }
}
