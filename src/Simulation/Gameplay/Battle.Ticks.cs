using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>The next tick to simulate, or the one that is being simulated.</summary>
    public long tick => values.tick;

    /// <summary>The last tick that was ever simulated.</summary>
    public long maxTick { get; internal set; } = -1;

    /// <summary>Ticks are being simulated again.</summary>
    public bool isRestoring => tick <= maxTick;

    /// <summary>True while the simulation runs: what is drawn by chance then is the same for everybody.</summary>
    public bool advanceTick { get; internal set; }

    /// <summary>Simulates the next tick.</summary>
    public void AdvanceTick()
    {
        advanceTick = true;
        network.BeginTick();
        foreach (var module in moduleList) module.AdvanceTick(Network.Module.ONE_TICK_TIME * GetTimeScale(module.group) * GetSpeedFactor());
        maxTick = long.Max(maxTick, tick);
        values.tick++;
        advanceTick = false;
    }
}
