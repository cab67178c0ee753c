using KX;
using VL2.Database;
using Record = VL2.Database.Map.DestructibleObjectInfo;

namespace VL2.Gameplay.Modules.DestructibleObjects;

/// <summary>Arranges the pieces of a wall in a row across the routes that it blocks.</summary>
public static class WallLayout
{
    /// <summary>The positions of the pieces, from one end of the wall to the other.</summary>
    public static Vector2[] Find(MapData map, Record wall, DestructionObjectBuildingInfo kind)
    {
        var along = FindDirection(map, wall);
        var across = new Vector2(along.y, -along.x);
        // a piece is wider than deep, so the distance between the pieces depends on the direction of the row
        var step = 1 / new Vector2(across.x / kind.width, across.y / kind.height).magnitude;
        var count = int.Max(1, (int)MathF.Round(2 * wall.radius / step));
        var first = wall.position - across * (step * (count - 1) / 2);
        return [.. Enumerable.Range(0, count).Select(i => first + across * (step * i))];
    }

    /// <summary>The main direction of the usual routes that the wall blocks. Opposite directions count as the same.</summary>
    private static Vector2 FindDirection(MapData map, Record wall)
    {
        var sum = Vector2.zero;
        foreach (var route in map.routes.usual)
            if (wall.Closes(route) && wall.IsCrossed(route, out var along)) sum += Vector2.Dot(sum, along) < 0 ? along * -1 : along;
        return sum.sqrMagnitude > 0 ? sum.normalized : new(1, 0);
    }
}
