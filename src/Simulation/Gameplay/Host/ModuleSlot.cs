namespace VL2.Gameplay.Host;

/// <summary>The places among the modules of a match for those that the simulation doesn't need, in the order of their calls.</summary>
public enum ModuleSlot
{
    Shadows,
    Effects,
    Deaths,
    SleepTimeout,
    Performance,
    Zones,
    VisualBullets,
    VisualBlood,
    Input,
    AI,
    Editor,
    FogOfWar,
}
