using Stage.Scene;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The flying creature, its shadow, and the bombs that fall from it.</summary>
public sealed class FlyBombView(GameplayComponent root, FlyBomb flyBomb) : Node
{
    private GameplayComponent root { get; } = root;

    private FlyBomb flyBomb { get; } = flyBomb;
}
