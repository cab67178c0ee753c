using KX;
using KX.Content;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Finds out what the player can do about walls that block the roads.</summary>
internal sealed class BlockingWalls(GameplayComponent gameplay)
{
    /// <summary>How far from the middle of a wall's piece a position still counts as part of the wall, in map units.</summary>
    private const float Reach = 70;

    private readonly Battle battle = gameplay.battle;

    public bool isClosed => standing.Any();

    /// <summary>Whether a tower of the player has one of the walls in range.</summary>
    public bool isUnderFire => near.Any(IsUnderFire);

    private IEnumerable<DestructibleObjectInfo> standing => battle.walls.objects.Where(wall => wall.isStanding);

    /// <summary>The standing walls on the player's current screen.</summary>
    private IEnumerable<DestructibleObjectInfo> near
        => standing.Where(wall => battle.multiscreen.IsPointInsideScreen(gameplay.actor, wall.info.position));

    private List<PointInfo> towers => battle.gameplay.points.FindAll(point => point.type == PointInfo.Type.Tower);

    /// <returns>The wall at this position; null if there is none.</returns>
    public DestructibleObjectInfo? FindAt(Vector2 position) => standing.FirstOrDefault(wall
        => Array.Exists(wall.pieces, piece => Vector2.Distance(piece + DestructibleObjectInfo.middle, position) < Reach));

    /// <returns>
    /// The position of a tower that could shoot at a wall, followed by the position of this wall; null if the player can reach no such tower.
    /// </returns>
    public IEnumerable<Vector2>? FindTower()
    {
        var home = battle.gameplay.points.Find(point => point.owner == gameplay.actor);
        var tower = towers.Where(tower => FindNear(tower) != null && CanReach(tower))
            .MinBy(tower => Vector2.Distance(tower.position, home?.position ?? default));
        return tower == null ? null : [tower.position, FindNear(tower)!.info.position];
    }

    /// <returns>
    /// The positions of the buildings whose capture would help the player to open walls; null if none of these buildings can be reached yet.
    /// </returns>
    public IEnumerable<Vector2>? FindKeys()
    {
        using var keys = HashSetPool<PointInfo>.Get(); // pooled, because this is called in each frame
        foreach (var wall in near)
            foreach (var group in wall.info.destructIfCatched ?? [])
                foreach (var index in group.indices!)
                    if (battle.gameplay.points[index] is var point && point.owner != gameplay.actor) keys.Add(point);
        return keys.Any(CanReach) ? [.. keys.Select(key => key.position)] : null;
    }

    /// <summary>The text that tells the player how a wall opens.</summary>
    public LocalizationKey DescribeOpening(DestructibleObjectInfo wall)
        => IsUnderFire(wall) ? "Order|WallBreaks"
            : wall.isStanding && wall.info.destructIfCatched is [_, ..] && FindKeys() != null ? "Order|WallWithKeys"
            : wall.isAbleForAttack ? "Order|WallInReach"
            : "Order|WallOpensLater"; // by the map's script, or when certain buildings are captured

    private bool IsUnderFire(DestructibleObjectInfo wall) => towers.Exists(tower => tower.owner == gameplay.actor && IsInReach(wall, tower));

    private DestructibleObjectInfo? FindNear(PointInfo tower) => near.FirstOrDefault(wall => IsInReach(wall, tower));

    private static bool IsInReach(DestructibleObjectInfo wall, PointInfo tower)
        => wall.isAbleForAttack && Array.Exists(wall.pieces, tower.towerModule.range.Contains);

    private bool CanReach(PointInfo target) => target.owner == gameplay.actor
        || battle.gameplay.points.Exists(point => point.owner == gameplay.actor && point.garrison.HasWayTo(target));
}
