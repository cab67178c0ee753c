using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.DestructibleObjects;

/// <summary>Walls and the like. As long as one stands, nobody can take the ways that it closes.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>Something stands in the way.</summary>
    public bool IsClosed(Route route) => false;

    /// <summary>Some walls fall when certain buildings are taken.</summary>
    public void OnOwnerChanged(PointInfo point, Player oldOwner, Player newOwner) { }
}
