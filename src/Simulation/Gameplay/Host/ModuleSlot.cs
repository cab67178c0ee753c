namespace VL2.Gameplay.Host;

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
