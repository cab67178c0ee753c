using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>Simulates the next tick.</summary>
    public void AdvanceTick()
    {
        advanceTick = true;
        network.BeginTick(tick);
        foreach (var module in moduleList) module.AdvanceTick(Network.Module.ONE_TICK_TIME * GetTimeScale(module.group) * GetSpeedFactor());
        maxTick = long.Max(maxTick, tick);
        tick++;
        advanceTick = false;
    }
}
