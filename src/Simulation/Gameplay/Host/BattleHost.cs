using VL2.Gameplay.Modules;

namespace VL2.Gameplay.Host;

/// <summary>All that a match knows of the world around it. Without any of it a match runs just the same.</summary>
public sealed class BattleHost
{
    internal static readonly Nothing nobody = new();

    public IBattleClock clock = new ManualClock();
    public IBattleView view = nobody;
    public IMatchServer server = nobody;
    public IBattleProfile profile = nobody;

    /// <summary>Makes the modules that show a match or bring orders into it. A slot may stay empty.</summary>
    public Func<ModuleSlot, Battle, ModuleBase?> createModule = (_, _) => null;

    internal sealed class Nothing : IBattleView, IMatchServer, IBattleProfile;
}

/// <summary>A clock that stands still until somebody moves it.</summary>
public sealed class ManualClock : IBattleClock
{
    public long now { get; set; }
}

/// <summary>The places among the modules of a match for those that the simulation doesn't need, in the order of their calls.</summary>
public enum ModuleSlot
{
    Shadows,
    Effects,
    Deaths,
    Screenshots,
    VisualEffects,
    SleepTimeout,
    UnitsEffects,
    Performance,
    Zones,
    VisualBullets,
    VisualBlood,
    Input,
    AI,
    AIDebut,
    Editor,
    FogOfWar,
}
