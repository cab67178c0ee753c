using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>
/// A building that finds no room elsewhere stays where it is, and the land makes way for it: there is an isle in water, a slope on a cliff, and a
/// clearing in a wood.
/// </summary>
internal static class Footholds
{
    private const int Corners = 12;

    /// <summary>The part of a yard that has to lie on firm ground: a building whose yard only touches the shore with its rim stands firmly.</summary>
    private const float FirmPart = 0.4f;

    /// <summary>How far isles reach from their buildings: there is room for a yard, and for a way around it.</summary>
    private static readonly Vector2 flat = new(170, 115), round = new(145, 145);

    /// <summary>Slopes and clearings are bands from above to below, as wide as a yard.</summary>
    private const float Width = 220, Reach = 25;

    /// <summary>
    /// Adds the isles, slopes and clearings on which buildings need to stand, and takes away isles around which there is no water any more.
    /// </summary>
    /// <param name="sides">The sides of the land. Where they lie around the middle, an isle has to look the same from all of them.</param>
    public static void Complete(MapData map, Sides sides)
    {
        var land = (MapScenery)map.frontObjectSource!;
        using var water = GroundFrame.Join([.. land.water, .. land.chasms]);
        land.isles = Array.FindAll(land.isles, isle => IsIn(water, isle));

        using (var open = GroundFrame.Join([.. land.water, .. land.chasms], except: land.isles))
            land.isles = [.. land.isles, .. FindBuildings(map, open).Select(place => Surround(place, sides.isRound ? round : flat))];
        using (var cliffs = Barriers.FindImpassable(land))
            land.ramps = [.. land.ramps, .. FindBuildings(map, cliffs).Select(Level)];
        using (var woods = LandZones.FindWoods(land))
            land.fords = [.. land.fords, .. FindBuildings(map, woods).Select(Level)];
    }

    private static bool IsIn(SKPath water, MapScenery.Shape isle)
    {
        using var area = GroundFrame.ToPath(isle);
        return area.Op(water, SKPathOp.Intersect) is { IsEmpty: false };
    }

    private static Vector2[] FindBuildings(MapData map, SKPath area)
        => [.. map.pointsOnMap.Select(building => building.position).Where(place => !BuildingRoom.IsOutside(area, place, FirmPart))];

    private static MapScenery.Shape Surround(Vector2 place, Vector2 size) => new()
    {
        points = [.. Enumerable.Range(0, Corners).Select(i =>
        {
            var (sine, cosine) = MathF.SinCos(2 * MathF.PI * i / Corners);
            return Vector2.Round(place + new Vector2(cosine, sine) * size);
        })],
    };

    private static MapScenery.Shape Level(Vector2 place)
        => new() { points = [place + new Vector2(0, Reach), place - new Vector2(0, Reach)], width = Width };
}
