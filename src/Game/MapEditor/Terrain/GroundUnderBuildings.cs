using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>
/// Changes the land around buildings that can't be moved out of a barrier. Such a building gets an island in water, a slope on a cliff, or a clearing
/// in a forest.
/// </summary>
internal static class GroundUnderBuildings
{
    private const int Corners = 12;

    /// <summary>The inner part of the free area around a building that has to be on firm ground, as a share of the area's width and height.</summary>
    private const float FirmPart = 0.4f;

    /// <summary>The radii of islands, which leave space for the free area around the building and a path around it.</summary>
    private static readonly Vector2 flat = new(170, 115), round = new(145, 145);

    /// <summary>The width of slopes and clearings, and how far their centre lines extend above and below the building.</summary>
    private const float Width = 220, Reach = 25;

    /// <summary>Adds the missing islands, slopes and clearings, and removes islands that no longer touch water or a gorge.</summary>
    /// <param name="symmetry">The symmetry of the map. On maps with three sides, islands are circles, which look the same from each side.</param>
    public static void Complete(MapData map, Symmetry symmetry)
    {
        var land = (MapScenery)map.frontObjectSource!;
        using var water = GroundCoordinates.Join([.. land.water, .. land.chasms]);
        land.isles = Array.FindAll(land.isles, isle => IsIn(water, isle));

        using (var open = GroundCoordinates.Join([.. land.water, .. land.chasms], except: land.isles))
            land.isles = [.. land.isles, .. FindBuildings(map, open).Select(position => Surround(position, symmetry.isRound ? round : flat))];
        using (var cliffs = BarrierFinder.FindImpassable(land))
            land.ramps = [.. land.ramps, .. FindBuildings(map, cliffs).Select(Level)];
        using (var woods = LandZones.FindWoods(land))
            land.fords = [.. land.fords, .. FindBuildings(map, woods).Select(Level)];
    }

    private static bool IsIn(SKPath water, MapScenery.Shape isle)
    {
        using var area = GroundCoordinates.ToPath(isle);
        return area.Op(water, SKPathOp.Intersect) is { IsEmpty: false };
    }

    private static Vector2[] FindBuildings(MapData map, SKPath area)
        => [.. map.pointsOnMap.Select(building => building.position).Where(position => !BuildingPlacement.IsOutside(area, position, FirmPart))];

    private static MapScenery.Shape Surround(Vector2 position, Vector2 size) => new()
    {
        points = [.. Enumerable.Range(0, Corners).Select(i =>
        {
            var (sine, cosine) = MathF.SinCos(2 * MathF.PI * i / Corners);
            return Vector2.Round(position + new Vector2(cosine, sine) * size);
        })],
    };

    private static MapScenery.Shape Level(Vector2 position)
        => new() { points = [position + new Vector2(0, Reach), position - new Vector2(0, Reach)], width = Width };
}
