using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;
using SkillType = VL2.Database.Map.AutoSkills.SkillSpline.SkillType;
using ZoneInfo = VL2.Database.Map.MapZonesModule.ZoneInfo;

namespace VL2.MapEditor.Terrain;

/// <summary>Adds drawn terrain and objects from the palette to a map.</summary>
internal static class TerrainAdditions
{
    /// <summary>The factor by which mud slows armies down.</summary>
    private const float Mud = 2;

    /// <summary>If an object's copy on another side would be closer than about this, only the object itself is added.</summary>
    private const float Near = 40;

    public static RecalculationScope GetRecalculation(TerrainType kind) => kind switch
    {
        TerrainType.Water or TerrainType.Wood or TerrainType.Hill => RecalculationScope.Ground,
        TerrainType.Fire or TerrainType.Frost => RecalculationScope.Nothing,
        _ => RecalculationScope.Roads,
    };

    public static void Add(MapData map, TerrainType kind, MapScenery.Shape[] shapes)
    {
        var land = (MapScenery)map.frontObjectSource!;
        switch (kind)
        {
            case TerrainType.Water: land.water = [.. land.water, .. shapes]; break;
            case TerrainType.Wood: land.woods = [.. land.woods, .. shapes]; break;
            case TerrainType.Hill:
                land.hills = [.. land.hills, .. shapes.Select(shape => new MapScenery.Hill { points = shape.points, width = shape.width })];
                break;
            case TerrainType.Grass: map.environment.grass = [.. map.environment.grass, .. FindAreas(shapes)]; break;
            case TerrainType.Mud: AddZones(map, shapes, ZoneType.Slowdown, Mud); break;
            case TerrainType.Shade: AddZones(map, shapes, ZoneType.BlindZone, slowdown: 1); break;
            case TerrainType.Fire: AddSkills(map, shapes, SkillType.MovingFlame); break;
            case TerrainType.Frost: AddSkills(map, shapes, SkillType.FreezeImpulse); break;
            case TerrainType.Road: // in reverse order: the last road between two buildings replaces the others, and the drawn one must stay
                foreach (var shape in shapes.Reverse()) AddRoad(map, shape.points);
                break;
        }
    }

    /// <summary>Adds a wall at a place. It blocks the road there until towers have destroyed it.</summary>
    public static void AddWall(MapData map, Vector2 position, Symmetry symmetry) => map.destructibleObjects.list.AddRange(Repeat(position, symmetry)
        .Select(position => new DestructibleObjectInfo { position = position, radius = 110, hp = 60, destroyDuration = 1.5f }));

    public static void AddThing(MapData map, Vector2 position, MapScenery.Thing thing, Symmetry symmetry)
    {
        var land = (MapScenery)map.frontObjectSource!;
        land.things = [.. land.things, .. Repeat(position, symmetry).Select(position => thing with { at = position })];
    }

    private static IEnumerable<Vector2> Repeat(Vector2 position, Symmetry symmetry)
        => symmetry.Repeat(position).DistinctBy(image => Vector2.Round(image / Near)).Select(Vector2.Round);

    private static void AddZones(MapData map, MapScenery.Shape[] shapes, ZoneType type, float slowdown)
        => map.zones.list.AddRange(FindAreas(shapes).Select(area =>
            new ZoneInfo { zoneType = type, slowdownValue = slowdown, points = StrokeConverter.GetConvexHull(area) }));

    private static IEnumerable<Vector2[]> FindAreas(MapScenery.Shape[] shapes)
        => shapes.SelectMany(shape => shape.width > 0 ? BandDecomposition.Divide(shape) : [shape.points]);

    private static void AddSkills(MapData map, MapScenery.Shape[] shapes, SkillType type)
        => map.environment.autoSkills.skillSplines.AddRange(shapes.Select(shape =>
            new AutoSkills.SkillSpline { skillType = type, loop = shape.width == 0, points = [.. shape.points] }));

    /// <summary>Adds a road between the buildings nearest to its ends. It stays when the other roads are computed again.</summary>
    private static void AddRoad(MapData map, Vector2[] positions)
    {
        var (from, to) = (FindBuilding(positions[0]), FindBuilding(positions[^1]));
        if (from == to) return;
        Vector2[] nodes = [map.points.list[from].position, .. positions[1..^1], map.points.list[to].position];
        var road = MapRoutesModule.CreateSplineRouteInfo(from, to, nodes, []);
        road.isDone = true;
        map.routes.SetRawSplines(road);

        int FindBuilding(Vector2 position)
            => Enumerable.Range(0, map.pointsOnMap.Count).MinBy(i => Vector2.Distance(map.points.list[i].position, position));
    }
}

/// <summary>The types of terrain that players can draw.</summary>
public enum TerrainType
{
    Water,
    Wood,
    Hill,

    /// <summary>Tall grass, which hides armies.</summary>
    Grass,

    /// <summary>Ground that slows armies down.</summary>
    Mud,

    /// <summary>An area in which units are hidden from towers.</summary>
    Shade,

    /// <summary>A path along which fire moves.</summary>
    Fire,

    /// <summary>A path along which frost moves.</summary>
    Frost,

    /// <summary>A road from one building to another.</summary>
    Road,
}

/// <summary>What has to be computed again after a change of the land.</summary>
internal enum RecalculationScope
{
    Nothing,

    Roads,

    /// <summary>The accessible areas, and therefore the roads as well.</summary>
    Ground,
}
