/*
 * Places pictures such as plants, boats, lanterns and keepsakes on land whose woods, water, fields
 * and buildings are already laid out. Add runs the steps one after another on a shared list that
 * starts with the things already on the land, so later steps can keep their distance from what
 * earlier ones placed. The steps for water and corners draw random places from Scatter and filter
 * them, while fields and lanterns take their places from the map. The finished list is written
 * back to the land only at the end.
 */
using KX;
using KX.Content;
using SkiaSharp;
using VL2.Database;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>Adds decorations to a generated map, such as reeds in the water and scarecrows on fields.</summary>
internal sealed class DecorationGenerator(RandomShapes shapes, GeneratedMapTheme generatedMapTheme, MapData map)
{
    private const int MinKeepsakes = 2, MaxKeepsakes = 4, MaxWaterPlants = 9, Choice = 700;

    /// <summary>
    /// The least distances between two decorations, between two water plants, and from a decoration to roads and buildings. Also the width of a road.
    /// </summary>
    private const float Apart = 330, PlantsApart = 130, FromArmies = 85, RoadWidth = 20;

    /// <summary>The least and the greatest distance of water plants from the shore, and the least distance of boats.</summary>
    private const float Shore = 14, Shallow = 38, Deep = 75;

    /// <summary>The size that is assumed for decorations on land when their places are chosen.</summary>
    private static readonly Vector2 size = new(120, 150);

    /// <summary>
    /// The four directions in which IsFar probes for water around a place.
    /// </summary>
    private static readonly Vector2[] around = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    /// <summary>The area in which decorations are placed.</summary>
    private static readonly Rect view = new(-1130, -620, 2260, 1240);

    /// <summary>
    /// The map's own scenery, so changes to it change the map. The cast throws if the map has
    /// another kind of source.
    /// </summary>
    private readonly MapScenery land = (MapScenery)map.frontObjectSource!;
    private readonly PlantableLand free = new((MapScenery)map.frontObjectSource!, map, view);

    public void Add()
    {
        // Comes first, so that FillFields puts nothing on a field that is removed.
        ClearRoads();
        var things = new List<MapScenery.Thing>(land.things);
        if (!land.style.frozen) FillWater(things);
        FillFields(things);
        if (generatedMapTheme.lantern is { } lantern) things.AddRange(map.pointsOnMap.Where(_ => shapes.Choose(3) > 0)
            .Select(point => lantern with { at = Lanterns.FindPlace(point.position) }));
        FillCorners(things);
        land.things = [.. things];
    }

    /// <summary>Removes fields that are crossed by roads.</summary>
    private void ClearRoads()
    {
        if (land.patches.Length == 0) return;
        using var roads = GroundCoordinates.Join(RoadNetwork.Choose(map)
            .Select(road => new MapScenery.Shape { points = [.. road.points.Select(point => point.position)], width = RoadWidth }));
        land.patches = Array.FindAll(land.patches, field =>
        {
            using var area = GroundCoordinates.ToPath(field);
            // Op returns null if Skia can't compute the intersection; the field is then kept.
            return area.Op(roads, SKPathOp.Intersect) is null or { IsEmpty: true };
        });
    }

    private void FillWater(List<MapScenery.Thing> things)
    {
        using var water = GroundCoordinates.Join(land.water, except: land.isles);
        // Stored as an array because Scatter yields new random places each time it is enumerated,
        // and both plants and the boat choose from these.
        Vector2[] wet = [.. Scatter().Where(position => IsWater(position) && free.GetDistance(position) > FromArmies)];
        var plants = new List<Vector2>();
        // At 20 units from a straight shore, the probes at 14 all hit water but one at 38 hits
        // land, so the place is taken. At 50 units all probes hit water, so it is too deep.
        foreach (var position in wet.Where(position => IsFar(position, Shore) && !IsFar(position, Shallow)))
            if (plants.Count < MaxWaterPlants && plants.TrueForAll(other => Vector2.Distance(position, other) > PlantsApart)) plants.Add(position);
        things.AddRange(plants.Select(position => new MapScenery.Thing
        {
            picture = shapes.Choose("nature/reeds", "nature/reeds", "nature/lilies"), at = position, scale = shapes.Between(0.7f, 0.9f),
        }));
        var boat = Array.Find(wet,
            position => IsFar(position, Deep) && things.TrueForAll(thing => Vector2.Distance(position, thing.at) > PlantsApart));
        // Array.Find returns the zero vector if no place fits, so that value means no boat.
        if (boat != default) things.Add(new() { picture = shapes.Choose("nature/boat", "nature/boat", "nature/swimming-goose"), at = boat, scale = 1 });

        // The y axis of the Skia paths is opposite to that of the map.
        bool IsWater(Vector2 position) => water.Contains(position.x, -position.y);

        bool IsFar(Vector2 position, float distance) => Array.TrueForAll(around, delta => IsWater(position + delta * distance));
    }

    private void FillFields(List<MapScenery.Thing> things)
    {
        foreach (var field in land.patches)
        {
            var middle = StrokeConverter.MiddleOf(field);
            if (field.kind == MapScenery.PatchKind.Flowers || !IsFree(middle)) continue;
            PictureId[] usual = field.kind == MapScenery.PatchKind.Wheat
                ? ["nature/windmill", "nature/haystack", "nature/scarecrow"] : ["nature/scarecrow"];
            things.Add(new() { picture = shapes.Choose(usual), at = middle, scale = 0.9f });
        }
    }

    /// <summary>Places decorations in large free areas away from all roads.</summary>
    private void FillCorners(List<MapScenery.Thing> things)
    {
        // Gives 2 to 4, but fewer are placed if the random places run out first.
        var count = MinKeepsakes + shapes.Choose(MaxKeepsakes - MinKeepsakes + 1);
        using var woods = GroundCoordinates.Join(land.woods);
        foreach (var position in Scatter()
            .Where(position => !woods.Contains(position.x, -position.y) && IsFree(position) && !free.IsTaken(position, size.x / 2)))
        {
            if (count == 0) return;
            if (things.Exists(thing => Vector2.Distance(position, thing.at) < Apart)) continue;
            things.Add(shapes.Choose(generatedMapTheme.keepsakes) with { at = position });
            count--;
        }
    }

    /// <summary>
    /// Also checks the point 150 units up, at the picture's top, where half the distance, 42.5, is
    /// enough.
    /// </summary>
    private bool IsFree(Vector2 position)
        => free.GetDistance(position) > FromArmies && free.GetDistance(position + new Vector2(0, size.y)) > FromArmies / 2
        && !free.TouchesPicture(position, size);

    private IEnumerable<Vector2> Scatter() => Enumerable.Range(0, Choice)
        .Select(_ => Vector2.Round(new(shapes.Between(view.xMin, view.xMax), shapes.Between(view.yMin, view.yMax))));
}
