using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>Lets trees and small plants grow where nobody walks, in groups with clearings between them.</summary>
internal sealed class Greenery
{
    private const float TreeFromArmies = 105;
    private const float CrownFromArmies = 50;
    private const float ShrubFromArmies = 125;
    private const float FlowerFromRoads = 40;

    private static readonly Vector2 treeSize = new(120, 170);
    private static readonly Vector2 shrubSize = new(90, 85);

    private readonly MapScenery scenery;
    private readonly Countries countries;
    private readonly Rect area;
    private readonly FreeLand land;
    private readonly Random random;

    private Greenery(MapScenery scenery, MapData map, Rect area)
    {
        (this.scenery, countries, this.area) = (scenery, new(scenery), area);
        land = new FreeLand(scenery, map, area);
        random = new Random(scenery.seed);
    }

    /// <summary>The same plants at the same places every time.</summary>
    public static MapScenery.Thing[] Grow(MapScenery scenery, MapData map, Rect area)
    {
        var greenery = new Greenery(scenery, map, area);
        return [.. greenery.GrowThickets(map.zones), .. greenery.GrowWoods(), .. greenery.GrowShrubsAndFlowers()];
    }

    /// <summary>They fill obstacles, so that one sees where armies can't go.</summary>
    private IEnumerable<MapScenery.Thing> GrowThickets(MapZonesModule zones)
    {
        var thickets = zones.list.FindAll(zone => (zone.zoneType & (ZoneType.Obstacle | ZoneType.Water)) == ZoneType.Obstacle);
        return from place in Scatter(new(62, 46))
               where thickets.Exists(zone => zone.IsPointInside(place)) && !land.IsTaken(place, 0) && !land.TouchesPicture(place, shrubSize)
               let style = countries.At(place)
               let kinds = land.TouchesPicture(place, treeSize) ? style.undergrowth : style.trees
               select Plant(kinds, place, HidesArmies(place) ? 0.45f : 0.7f);
    }

    private IEnumerable<MapScenery.Thing> GrowWoods()
        => from place in Scatter(new(104, 72))
           where IsWood(place) && land.GetDistance(place) > TreeFromArmies && !land.IsTaken(place, 70)
               && !land.TouchesPicture(place, treeSize) && !HidesArmies(place)
           select Plant(countries.At(place).trees, place, 0.85f);

    private IEnumerable<MapScenery.Thing> GrowShrubsAndFlowers()
    {
        foreach (var place in Scatter(new(190, 130)))
        {
            if (random.Next(3) == 0 || land.IsTaken(place, 45) || land.TouchesPicture(place, shrubSize)) continue;
            var (distance, style) = (land.GetDistance(place), countries.At(place));
            if (distance > ShrubFromArmies) yield return Plant(style.undergrowth, place, 0.75f);
            else if (distance > FlowerFromRoads && style.flowers.Length > 0) yield return Plant(style.flowers, place, 0.75f);
        }
    }

    /// <summary>Whether they would walk behind the crown of a tree at this place.</summary>
    private bool HidesArmies(Vector2 place) => land.GetDistance(place + new Vector2(0, treeSize.y)) < CrownFromArmies;

    /// <summary>The wood closes towards the edges of the land.</summary>
    private bool IsWood(Vector2 place)
    {
        var inside = GroundFrame.ToUsual(area, place);
        var edge = MathF.Max(MathF.Abs(inside.x) / 1500, MathF.Abs(inside.y) / 860);
        return Noise.At(place.x / 260 + scenery.seed, place.y / 180) < scenery.trees * (0.55f + edge * 0.7f);
    }

    private MapScenery.Thing Plant(PictureId[] kinds, Vector2 place, float size)
        => new() { picture = kinds[random.Next(kinds.Length)], at = place, scale = size + 0.4f * random.NextSingle() };

    /// <summary>Irregular, yet nowhere crowded.</summary>
    private IEnumerable<Vector2> Scatter(Vector2 spacing)
    {
        for (var y = area.yMin + spacing.y; y < area.yMax - spacing.y; y += spacing.y)
            for (var x = area.xMin + spacing.x; x < area.xMax - spacing.x; x += spacing.x)
                yield return new(x + (random.NextSingle() - 0.5f) * spacing.x, y + (random.NextSingle() - 0.5f) * spacing.y);
    }
}
