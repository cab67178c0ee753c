using Stage.Scene;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>The walls of the map: how they stand, how they are hit, and how they fall.</summary>
public sealed class WallsView : Node
{
    public WallsView(GameplayComponent root)
    {
        if (root.battle.walls.objects is not { Length: > 0 } walls) return;
        var dust = new WallDust(root.layers.above);
        foreach (var wall in walls) Add(new WallView(root, wall, dust));
        Add(new KeySigns(root));
    }
}
