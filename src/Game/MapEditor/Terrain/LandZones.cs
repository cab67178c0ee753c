using System.Runtime.CompilerServices;
using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Zones where armies can't go or are slow. They follow from what the land looks like, so nobody has to draw it twice.</summary>
internal static class LandZones
{
    /// <summary>How many times slower armies are in a ford.</summary>
    private const float WadingSlowdown = 1.6f;

    /// <summary>All of the land that is painted, and a little more.</summary>
    private static readonly Rect land = new(-1760, -1000, 3520, 2000);

    /// <summary>Which places lie in the barriers of each land. The editor asks for all zones in each frame.</summary>
    private static readonly ConditionalWeakTable<MapScenery, Func<Vector2, bool>> known = [];

    /// <summary>Takes away what follows from the land, since that is about to change. All other zones stay.</summary>
    /// <param name="barriers">The barriers that the land has had so far.</param>
    public static void Forget(MapData map, SKPath barriers) => map.zones.list.RemoveAll(zone => Follows(zone, barriers));

    /// <summary>Whether a map has the zones that follow from its land: <see cref="Forget"/> takes them away.</summary>
    public static bool AreThere(MapData map)
    {
        using var barriers = LandBarriers.Find(map);
        return barriers.IsEmpty || map.zones.list.Exists(zone => Follows(zone, barriers));
    }

    /// <summary>Makes the zones anew where they were forgotten.</summary>
    /// <param name="sides">The sides of the land, all of which get the same zones, to the unit.</param>
    public static void Complete(MapData map, Sides sides)
    {
        if (AreThere(map)) return;
        var scenery = (MapScenery)map.frontObjectSource!;
        using var closed = Barriers.FindImpassable(scenery);
        using var water = GroundFrame.Join(scenery.water, except: scenery.isles);
        using var wet = closed.Op(water, SKPathOp.Intersect);
        using var dry = closed.Op(water, SKPathOp.Difference);
        using var shallow = GroundFrame.Join(scenery.fords).Op(water, SKPathOp.Intersect);
        using var woods = FindWoods(scenery);
        var upright = scenery.hills.Length == 0 ? sides // a cliff looks down wherever it is
            : sides with { images = Array.FindAll(sides.images, image => image == SideImage.Flip(-1, 1)) };
        Add(wet, ZoneType.Water | ZoneType.Obstacle, sides);
        Add(dry, ZoneType.Obstacle, upright);
        Add(woods, ZoneType.Obstacle, sides);
        Add(shallow, ZoneType.Water | ZoneType.Slowdown, sides);

        void Add(SKPath? area, ZoneType type, Sides sides)
        {
            if (area == null || area.IsEmpty) return;
            var slowdown = type.HasFlag(ZoneType.Slowdown) ? WadingSlowdown : 1;
            using var slice = sides.isRound ? FindSlice(area) : null;
            foreach (var piece in AreaPieces.Divide(slice ?? area, sides.FindShare(land)))
                foreach (var image in sides.images.Prepend(SideImage.self))
                {
                    Vector2[] corners = [.. piece.Select(corner => Vector2.Round(corner * image))];
                    map.zones.list.Add(new() { zoneType = type, slowdownValue = slowdown, points = corners });
                }
        }
    }

    /// <summary>The woods that armies can't cross, without their clearings.</summary>
    public static SKPath FindWoods(MapScenery scenery)
        => GroundFrame.Join(scenery.woods, except: [.. scenery.fords, .. scenery.bridges, .. scenery.ramps]);

    /// <summary>
    /// Whether the zone only says what the land shows, so that nobody has to see it besides. Beside water and the like it is one that somebody has
    /// made.
    /// </summary>
    public static bool IsOfLand(MapData map, MapZonesModule.ZoneInfo zone)
        => IsBarrier(zone) && known.GetValue((MapScenery)map.frontObjectSource!, _ => Know(map))(FindMiddle(zone));

    /// <summary>
    /// The part of an area in the left third around the middle. It overlaps its images a little, so that nobody slips through between them.
    /// </summary>
    private static SKPath? FindSlice(SKPath area)
    {
        const float overlap = 12, far = 4000;
        using var outline = new SKPathBuilder();
        outline.AddPoly([new(overlap, 0), new(overlap - far, -far * MathF.Tan(MathF.PI / 3)), new(overlap - far, far * MathF.Tan(MathF.PI / 3))]);
        using var third = outline.Detach();
        return area.Op(third, SKPathOp.Intersect);
    }

    private static bool Follows(MapZonesModule.ZoneInfo zone, SKPath barriers) => IsBarrier(zone) && Contains(barriers, FindMiddle(zone));

    private static bool IsBarrier(MapZonesModule.ZoneInfo zone) => (zone.zoneType & (ZoneType.Obstacle | ZoneType.Water)) != 0;

    private static Vector2 FindMiddle(MapZonesModule.ZoneInfo zone) => zone.points.Aggregate((sum, corner) => sum + corner) / zone.points.Length;

    private static Func<Vector2, bool> Know(MapData map)
    {
        var barriers = LandBarriers.Find(map);
        return MemorizeTool.Create<Vector2, bool>(place => Contains(barriers, place));
    }

    private static bool Contains(SKPath area, Vector2 place)
    {
        var at = GroundFrame.ToPicture(place);
        return area.Contains(at.X, at.Y);
    }
}
