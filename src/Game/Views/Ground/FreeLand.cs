/*
 * The constructor marks the surroundings of the map's points and routes in a grid, where each cell
 * keeps the smallest distance marked in it. GetDistance then only reads a cell, while IsWater
 * tests the joined outline of water and hills instead of the grid.
 */
using KX;
using SkiaSharp;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>Knows how far any place on a map is from where armies walk, and from water. It looks in a grid.</summary>
internal sealed class FreeLand
{
    private const float Cell = 35;

    /// <summary>Farther than this doesn't matter to anybody.</summary>
    private const float Far = 210;

    /// <summary>
    /// The extra column takes places in a last, partly covered cell.
    /// </summary>
    private readonly int columns = (int)(GroundFrame.land.width / Cell) + 1;
    private readonly float[] distances;
    private readonly SKPath water;

    public FreeLand(MapScenery scenery, MapData map)
    {
        distances = new float[columns * ((int)(GroundFrame.land.height / Cell) + 1)];
        // Has to precede the marking, which only ever lowers a distance.
        Array.Fill(distances, Far);
        water = Layers.Water.Join([.. scenery.water, .. scenery.hills]);
        foreach (var point in map.points.list) MarkAround(point.position, 90);
        foreach (var route in map.routes.list)
            for (var i = 1; i < route.points.Count; i++) MarkAlong(route.points[i - 1].position, route.points[i].position);
    }

    /// <summary>
    /// The place must be on the land, because the index isn't checked.
    /// </summary>
    public float GetDistance(Vector2 place)
        => distances[(int)((place.y - GroundFrame.land.yMin) / Cell) * columns + (int)((place.x - GroundFrame.land.xMin) / Cell)];

    /// <summary>
    /// Tests the place and four points at the given distance from it; hills count as water.
    /// </summary>
    public bool IsWater(Vector2 place, float around)
    {
        var at = GroundFrame.ToPicture(place);
        return water.Contains(at.X, at.Y) || water.Contains(at.X - around, at.Y) || water.Contains(at.X + around, at.Y)
            || water.Contains(at.X, at.Y - around) || water.Contains(at.X, at.Y + around);
    }

    private void MarkAlong(Vector2 from, Vector2 to)
    {
        // At least 1, so equal ends don't divide by zero. A length of 100 gives 3 steps of about
        // 33, less than a cell.
        var steps = (int)((to - from).magnitude / Cell) + 1;
        for (var i = 0; i <= steps; i++) MarkAround(from + (to - from) * ((float)i / steps), 0);
    }

    private void MarkAround(Vector2 center, float radius)
    {
        for (var y = center.y - Far; y <= center.y + Far; y += Cell)
            for (var x = center.x - Far; x <= center.x + Far; x += Cell)
            {
                var place = new Vector2(x, y);
                if (!GroundFrame.land.Contains(place)) continue;
                var cell = (int)((y - GroundFrame.land.yMin) / Cell) * columns + (int)((x - GroundFrame.land.xMin) / Cell);
                // With a radius of 90, a place 150 from the center gets 60, and one within the
                // radius 0.
                distances[cell] = MathF.Min(distances[cell], MathF.Max(0, (place - center).magnitude - radius));
            }
    }
}
