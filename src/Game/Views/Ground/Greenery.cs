using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>Places trees and small plants on the land of a map, away from its roads.</summary>
internal sealed class Greenery
{
    private const float TreeFromArmies = 105;
    private const float CrownFromArmies = 50;
    private const float ShrubFromArmies = 125;
    private const float FlowerFromRoads = 40;
    private const float ThicketFromWater = 45;

    private static readonly Vector2 treeSize = new(120, 170);
    private static readonly Vector2 shrubSize = new(90, 85);

    private readonly MapScenery scenery;
    private readonly RegionStyles regionStyles;
    private readonly Rect area;
    private readonly PlantableLand land;

    private Greenery(MapScenery scenery, MapData map, Rect area)
    {
        this.scenery = scenery;
        regionStyles = new(scenery);
        this.area = area;
        land = new PlantableLand(scenery, map, area);
    }

    /// <summary>Places the plants of a map. The same map always gets the same plants.</summary>
    public static MapScenery.Thing[] Grow(MapScenery scenery, MapData map, Rect area)
    {
        var greenery = new Greenery(scenery, map, area);
        return [.. greenery.GrowThickets(map.zones), .. greenery.GrowWoods(), .. greenery.GrowShrubsAndFlowers()];
    }

    /// <summary>Places plants on obstacles, to show where armies can't go.</summary>
    private IEnumerable<MapScenery.Thing> GrowThickets(MapZonesModule zones)
    {
        var thickets = zones.list.FindAll(zone => (zone.zoneType & (ZoneType.Obstacle | ZoneType.Water)) == ZoneType.Obstacle);
        return from spot in Scatter(new(62, 46))
               let place = spot.place
               where thickets.Exists(zone => zone.IsPointInside(place)) && !land.IsTaken(place, 0) && !land.IsAtWater(place, ThicketFromWater)
                   && !land.TouchesPicture(place, shrubSize)
               let style = regionStyles.At(place)
               let kinds = land.TouchesPicture(place, treeSize) ? style.undergrowth : style.trees
               select Plant(kinds, spot, HidesArmies(place) ? 0.45f : 0.7f);
    }

    private IEnumerable<MapScenery.Thing> GrowWoods()
        => from spot in Scatter(new(104, 72))
           let place = spot.place
           where IsWood(place) && land.GetDistance(place) > TreeFromArmies && !land.IsTaken(place, 70)
               && !land.TouchesPicture(place, treeSize) && !HidesArmies(place)
           select Plant(regionStyles.At(place).trees, spot, 0.85f);

    private IEnumerable<MapScenery.Thing> GrowShrubsAndFlowers()
    {
        foreach (var spot in Scatter(new(190, 130)))
        {
            var position = spot.place;
            if (spot.random.Next(3) == 0 || land.IsTaken(position, 45) || land.TouchesPicture(position, shrubSize)) continue;
            var (distance, style) = (land.GetDistance(position), regionStyles.At(position));
            if (distance > ShrubFromArmies) yield return Plant(style.undergrowth, spot, 0.75f);
            else if (distance > FlowerFromRoads && style.flowers.Length > 0) yield return Plant(style.flowers, spot, 0.75f);
        }
    }

    /// <summary>Whether a tree at this position would hide armies behind its crown.</summary>
    private bool HidesArmies(Vector2 position) => land.GetDistance(position + new Vector2(0, treeSize.y)) < CrownFromArmies;

    /// <summary>Whether the position is in a wood. Woods are larger towards the edges of the map.</summary>
    private bool IsWood(Vector2 position)
    {
        var inside = GroundCoordinates.ToDefaultSize(area, position);
        var edge = MathF.Max(MathF.Abs(inside.x) / 1500, MathF.Abs(inside.y) / 860);
        return Noise.At(position.x / 260 + scenery.seed, position.y / 180) < scenery.trees * (0.55f + edge * 0.7f);
    }

    private static MapScenery.Thing Plant(PictureId[] kinds, Spot spot, float size)
        => new() { picture = kinds[spot.random.Next(kinds.Length)], at = spot.place, scale = size + 0.4f * spot.random.NextSingle() };

    /// <summary>Returns irregular positions for plants: one at a random place in each cell of a grid.</summary>
    private IEnumerable<Spot> Scatter(Vector2 spacing)
    {
        for (var y = area.yMin; y < area.yMax; y += spacing.y)
            for (var x = area.xMin; x < area.xMax; x += spacing.x)
            {
                var random = new Random(unchecked(scenery.seed * 73_856_093 ^ (int)x * 19_349_663 ^ (int)y * 83_492_791));
                yield return new(new(x + (random.NextSingle() - 0.5f) * spacing.x, y + (random.NextSingle() - 0.5f) * spacing.y), random);
            }
    }

    /// <summary>A position for a plant, with its own random generator, so that the plant stays the same when the map is changed elsewhere.</summary>
    private readonly record struct Spot(Vector2 place, Random random);
}
