using VL2.Gameplay.Host;

namespace VL2.Gameplay.Modules;

/// <summary>The modules of a match that look after the machine it is played on.</summary>
public static class DeviceModules
{
    /// <summary>For <see cref="BattleHost.createModule"/>.</summary>
    public static ModuleBase? Create(ModuleSlot slot, Battle battle) => slot switch
    {
        ModuleSlot.SleepTimeout => new SleepTimeoutModule(battle),
        ModuleSlot.Performance => new PerformanceModule(battle),
        _ => null,
    };
}
