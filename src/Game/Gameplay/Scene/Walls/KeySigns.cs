using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.DestructibleObjects;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>Marks the buildings that hold a wall, as soon as anybody here can go to one: who has all of them brings it down.</summary>
internal sealed class KeySigns : Node
{
    private readonly GameplayComponent root;
    private readonly Gates gates;
    private readonly List<(RoofMark mark, Point point, DestructibleObjectInfo wall)> marks = [];

    public KeySigns(GameplayComponent root)
    {
        (this.root, gates) = (root, new(root));
        foreach (var wall in root.battle.walls.objects)
            foreach (var index in (wall.info.destructIfCatched ?? []).SelectMany(group => group.indices!).Distinct())
                marks.Add((root.layers.signs.Add(new RoofMark(root, root.points[index], "sign/key")), root.points[index], wall));
    }

    protected override void Update(float elapsed)
    {
        var isNear = marks.Count > 0 && (root.isWatched || gates.FindKeys() != null);
        foreach (var (mark, point, wall) in marks)
            mark.isShown = isNear && wall.isStanding && !root.battle.players.InAllianceWithAnyLocalPlayer(point.info.owner, includeSpectators: false);
    }
}
