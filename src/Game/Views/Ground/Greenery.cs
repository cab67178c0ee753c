using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>Lets trees and small plants grow where nobody walks, in groups with clearings between them.</summary>
internal static class Greenery
{
    private const float TreeFromArmies = 105;
    private const float CrownFromArmies = 50;
    private const float ShrubFromArmies = 125;
    private const float FlowerFromRoads = 40;

    private static readonly Vector2 treeSize = new(120, 170);
    private static readonly Vector2 shrubSize = new(90, 85);

    public static IEnumerable<MapScenery.Thing> Grow(MapScenery scenery, MapData map)
    {
        var land = new FreeLand(scenery, map);
        var random = new Random(scenery.seed);
        var (trees, shrubs) = (scenery.style.trees, scenery.style.undergrowth);
        var thickets = map.zones.list.FindAll(zone => (zone.zoneType & (ZoneType.Obstacle | ZoneType.Water)) == ZoneType.Obstacle);
        foreach (var place in Scatter(new(62, 46), random))
        {
            if (!thickets.Exists(zone => zone.IsPointInside(place)) || land.IsTaken(place, 0) || land.TouchesPicture(place, shrubSize)) continue;
            yield return Plant(land.TouchesPicture(place, treeSize) ? shrubs : trees, place, HidesArmies(place) ? 0.45f : 0.7f, random);
        }
        foreach (var place in Scatter(new(104, 72), random))
            if (IsWood(place) && land.GetDistance(place) > TreeFromArmies && !land.IsTaken(place, 70) && !land.TouchesPicture(place, treeSize) && !HidesArmies(place))
                yield return Plant(trees, place, 0.85f, random);
        foreach (var place in Scatter(new(190, 130), random))
        {
            if (random.Next(3) == 0 || land.IsTaken(place, 45) || land.TouchesPicture(place, shrubSize)) continue;
            if (land.GetDistance(place) > ShrubFromArmies) yield return Plant(shrubs, place, 0.75f, random);
            else if (scenery.style.flowers.Length > 0 && land.GetDistance(place) > FlowerFromRoads) yield return Plant(scenery.style.flowers, place, 0.75f, random);
        }

        // behind the crown of a tree
        bool HidesArmies(Vector2 place) => land.GetDistance(place + new Vector2(0, treeSize.y)) < CrownFromArmies;

        // the wood closes towards the edges of the land
        bool IsWood(Vector2 place)
        {
            var edge = MathF.Max(MathF.Abs(place.x) / 1500, MathF.Abs(place.y) / 860);
            return Noise.At(place.x / 260 + scenery.seed, place.y / 180) < scenery.trees * (0.55f + edge * 0.7f);
        }
    }

    private static MapScenery.Thing Plant(PictureId[] kinds, Vector2 place, float size, Random random)
        => new() { picture = kinds[random.Next(kinds.Length)], at = place, scale = size + 0.4f * random.NextSingle() };

    /// <summary>Irregular, yet nowhere crowded.</summary>
    private static IEnumerable<Vector2> Scatter(Vector2 spacing, Random random)
    {
        var land = GroundFrame.land;
        for (var y = land.yMin + spacing.y; y < land.yMax - spacing.y; y += spacing.y)
            for (var x = land.xMin + spacing.x; x < land.xMax - spacing.x; x += spacing.x)
                yield return new(x + (random.NextSingle() - 0.5f) * spacing.x, y + (random.NextSingle() - 0.5f) * spacing.y);
    }
}
