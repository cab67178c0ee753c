namespace VL2.Gameplay.Modules.Environment;

/// <summary>A step of the script by which a battle wanders over a map of several screens.</summary>
public abstract class MapScrollerActionBase
{
    public abstract class MapScrollerActionConfigBase;
}
