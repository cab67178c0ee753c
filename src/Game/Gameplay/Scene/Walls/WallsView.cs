using Stage.Scene;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>The walls of the map: how they stand, how they are hit, and how they fall.</summary>
public sealed class WallsView(GameplayComponent root) : Node
{
    private GameplayComponent root { get; } = root;
}
