using Stage.Scene;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The worm from its head to its tail, the dust around it, and the slime behind it.</summary>
public sealed class WormView(GameplayComponent root, Worm worm) : Node
{
    private GameplayComponent root { get; } = root;

    private Worm worm { get; } = worm;
}
