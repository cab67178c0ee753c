/*
 * Keeps the component and the giant it is given, and adds no drawing or updating.
 */
using Stage.Scene;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The giant on his platform.</summary>
public sealed class GorvakView(GameplayComponent root, GorvakBoss gorvak) : Node
{
    private GameplayComponent root { get; } = root;

    private GorvakBoss gorvak { get; } = gorvak;
}
