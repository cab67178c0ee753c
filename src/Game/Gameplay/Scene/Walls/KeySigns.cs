using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.DestructibleObjects;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>Marks the buildings that hold a wall: who has all of them brings it down.</summary>
internal sealed class KeySigns : Node
{
    private readonly GameplayComponent root;
    private readonly List<(RoofMark mark, Point point, DestructibleObjectInfo wall)> marks = [];

    public KeySigns(GameplayComponent root)
    {
        this.root = root;
        foreach (var wall in root.battle.walls.objects)
            foreach (var index in (wall.info.destructIfCatched ?? []).SelectMany(group => group.indices!).Distinct())
                marks.Add((root.layers.signs.Add(new RoofMark(root, root.points[index], "sign/key")), root.points[index], wall));
    }

    protected override void Update(float elapsed)
    {
        foreach (var (mark, point, wall) in marks)
            mark.isShown = wall.isStanding && !root.battle.players.InAllianceWithAnyLocalPlayer(point.info.owner, includeSpectators: false);
    }
}
