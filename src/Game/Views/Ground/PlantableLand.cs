using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Environment.Gorvak;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Views.Ground;

/// <summary>Determines where there is room for plants between roads, buildings, water and fields.</summary>
internal sealed class PlantableLand
{
    private const float Cell = 35;

    /// <summary>Half the width of the bare ground around a building.</summary>
    private const float YardRadius = 90;

    private readonly Vector2 corner;
    private readonly int columns, rows;
    private readonly float[,] distances;

    /// <summary>The area that is unsuitable for plants, such as water, cliffs, fields and tall grass.</summary>
    private readonly SKPath taken;
    private readonly SKPath water;
    private readonly Rect[] pictures;

    public PlantableLand(MapScenery scenery, MapData map, Rect land)
    {
        corner = land.position;
        columns = (int)(land.width / Cell) + 1;
        rows = (int)(land.height / Cell) + 1;
        distances = new float[columns, rows];
        taken = BarrierFinder.Find(scenery);
        water = GroundCoordinates.Join(scenery.water, except: scenery.isles);
        var grass = map.environment.grass.Select(area => new MapScenery.Shape { points = area });
        using var fields = GroundCoordinates.Join([.. scenery.patches, .. grass]);
        taken.Op(fields, SKPathOp.Union, taken);
        pictures = [.. map.pointsOnMap.Select(FindPicture), .. scenery.things.Select(FindPicture)];
        if (map.environment.gorvak is { isEnabled: true } giant) pictures = [.. pictures, FindPicture(giant)];
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++) distances[x, y] = float.MaxValue;
        foreach (var point in map.pointsOnMap) MarkYard(point.position);
        foreach (var route in map.routes.list)
            for (var i = 1; i < route.points.Count; i++) MarkRoute(route.points[i - 1].position, route.points[i].position);
        Spread();
    }

    /// <summary>The approximate area of the map that the picture of a building covers, including the flag.</summary>
    private static Rect FindPicture(MapPointsModule.PointInfo point)
    {
        var height = point.startType == PointType.Tower ? 310 : 170 + 40 * point.startLevel;
        return new(point.position.x - 90, point.position.y - 40, 180, height);
    }

    private static Rect FindPicture(MapScenery.Thing thing) => new(thing.at.x - 55, thing.at.y - 20, 110, 90);

    /// <summary>The area that the giant and his platform cover.</summary>
    private static Rect FindPicture(GorvakConfig giant)
        => new(giant.position.x - 264 * giant.size, giant.position.y - 120 * giant.size, 528 * giant.size, 640 * giant.size);

    /// <summary>Whether a plant of this size would overlap with the picture of a building, the giant or another thing on the map.</summary>
    public bool TouchesPicture(Vector2 position, Vector2 size)
    {
        var plant = new Rect(position.x - size.x / 2, position.y, size.x, size.y);
        return Array.Exists(pictures, picture => picture.Overlaps(plant));
    }

    /// <summary>The distance to the nearest road or building, with the precision of a cell.</summary>
    public float GetDistance(Vector2 position)
    {
        var (x, y) = CellOf(position);
        return distances[x, y];
    }

    public bool IsTaken(Vector2 position, float around) => IsNear(taken, position, around);

    public bool IsAtWater(Vector2 position, float around) => IsNear(water, position, around);

    private static bool IsNear(SKPath area, Vector2 position, float around)
    {
        var at = GroundCoordinates.ToPicture(position);
        return area.Contains(at.X, at.Y) || area.Contains(at.X - around, at.Y) || area.Contains(at.X + around, at.Y)
            || area.Contains(at.X, at.Y - around) || area.Contains(at.X, at.Y + around);
    }

    private (int x, int y) CellOf(Vector2 position)
    {
        var inside = (position - corner) / Cell;
        return (int.Clamp((int)inside.x, 0, columns - 1), int.Clamp((int)inside.y, 0, rows - 1));
    }

    private void MarkYard(Vector2 center)
    {
        for (var x = -YardRadius; x <= YardRadius; x += Cell / 2)
            MarkRoute(center + new Vector2(x, -YardRadius / 2), center + new Vector2(x, YardRadius / 2));
    }

    private void MarkRoute(Vector2 from, Vector2 to)
    {
        var steps = (int)((to - from).magnitude / Cell * 2) + 1;
        for (var i = 0; i <= steps; i++)
        {
            var (x, y) = CellOf(from + (to - from) * ((float)i / steps));
            distances[x, y] = 0;
        }
    }

    /// <summary>Calculates the distance of each cell to the nearest road or building, from the distances of its neighbours.</summary>
    private void Spread()
    {
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++) Learn(x, y, -1);
        for (var y = rows - 1; y >= 0; y--)
            for (var x = columns - 1; x >= 0; x--) Learn(x, y, 1);
    }

    private void Learn(int x, int y, int from)
    {
        Compare(x + from, y, Cell);
        Compare(x, y + from, Cell);
        Compare(x + from, y + from, Cell * 1.4142f);
        Compare(x - from, y + from, Cell * 1.4142f);

        void Compare(int otherX, int otherY, float apart)
        {
            if (otherX >= 0 && otherX < columns && otherY >= 0 && otherY < rows)
                distances[x, y] = MathF.Min(distances[x, y], distances[otherX, otherY] + apart);
        }
    }
}
