using Stage.Scene;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The toad, its tongue, and how fat it has become.</summary>
public sealed class ToadView(GameplayComponent root, Toad toad) : Node
{
    private GameplayComponent root { get; } = root;

    private Toad toad { get; } = toad;
}
