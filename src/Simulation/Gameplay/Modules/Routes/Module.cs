using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>The ways of the map. They stay the same for the whole match.</summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    /// <summary>Flying ones included, which come into being when somebody asks for them.</summary>
    public Route? GetByIndex(int index) => throw new NotImplementedException();

    /// <param name="direction">Whether the way leads from the beginning of the route to its end.</param>
    public Route? Find(PointInfo from, PointInfo to, out bool direction) => throw new NotImplementedException();

    /// <summary>None when something closes the way.</summary>
    public Route? FindUnlocked(PointInfo from, PointInfo to, out bool direction) => throw new NotImplementedException();

    public Route? FindFlyingRoute(PointInfo from, PointInfo to, out bool direction) => throw new NotImplementedException();
}
