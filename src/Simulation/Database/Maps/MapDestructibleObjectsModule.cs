using KX;
using VL2.Database.AI.Actions;

namespace VL2.Database.Map;

/// <summary>Walls and other obstacles that close routes.</summary>
public sealed class MapDestructibleObjectsModule : MapModuleBase
{
    public List<DestructibleObjectInfo> list = [];
}

public sealed class DestructibleObjectInfo
{
    /// <summary>The horizontal range of the best towers, without bonuses. The vertical range is half of it.</summary>
    private const float HighestTowerReach = 400;

    /// <summary>The middle of the wall. The direction of the wall follows from the routes that it closes.</summary>
    public Vector2 position;

    /// <summary>How many tower shots bring the wall down.</summary>
    public int hp;

    /// <summary>The distance from the middle of the wall to its ends.</summary>
    public float radius;
    public bool ignoreTowersDamage;

    /// <summary>Seconds for which the wall still closes its routes after it has fallen.</summary>
    public float destroyDuration;
    public Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type objectType;

    /// <summary>The routes that the wall closes; null for all that lead through it.</summary>
    public WayPair[]? closedRoutes;

    /// <summary>The wall falls as soon as all buildings of one of these groups belong to the same team.</summary>
    public PointsGroup[]? destructIfCatched;

    public bool Closes(MapRoutesModule.SplineRouteInfo route)
        => closedRoutes is { } pairs ? Array.Exists(pairs, pair => route.Joins(pair.fromId, pair.toId)) : IsCrossed(route, out _);

    /// <summary>Whether the route leads through the wall.</summary>
    /// <param name="along">The direction of the route at the wall.</param>
    public bool IsCrossed(MapRoutesModule.SplineRouteInfo route, out Vector2 along)
    {
        var shortest = radius * radius;
        along = default;
        for (var i = 1; i < route.points.Count; i++)
        {
            var (from, to) = (route.points[i - 1].position, route.points[i].position);
            var distance = (NearestOn(from, to) - position).sqrMagnitude;
            if (distance > shortest || from == to) continue;
            (shortest, along) = (distance, (to - from).normalized);
        }
        return along != default;
    }

    /// <summary>Whether anything can bring the wall down: the shots of a tower, the capture of certain buildings, or the map's script.</summary>
    public bool CanFall(MapData map)
    {
        var number = map.destructibleObjects.list.IndexOf(this);
        return destructIfCatched is { Length: > 0 }
            || (!ignoreTowersDamage && map.points.list.Exists(point => IsInReach(point.position)))
            || map.bot.triggerInfo?.FindActions<ActionOpenWalls>().Any(opening => opening.walls.Contains(number)) == true;
    }

    private bool IsInReach(Vector2 tower) => ((tower - position) * new Vector2(1, 2)).magnitude < HighestTowerReach + radius;

    private Vector2 NearestOn(Vector2 from, Vector2 to)
    {
        var way = to - from;
        return way.sqrMagnitude > 0 ? from + way * float.Clamp(Vector2.Dot(position - from, way) / way.sqrMagnitude, 0, 1) : from;
    }

    public struct WayPair
    {
        [PointIndex] public int fromId;
        [PointIndex] public int toId;
    }

    public struct PointsGroup
    {
        [PointIndex] public int[]? indices;
    }
}
