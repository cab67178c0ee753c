using System.Runtime.CompilerServices;
using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Computes the zones that follow from a map's terrain: areas that armies can't cross, and fords that slow them down.</summary>
internal static class LandZones
{
    /// <summary>The factor by which a ford slows armies down.</summary>
    private const float WadingSlowdown = 1.6f;

    /// <summary>The painted area of maps, with a margin.</summary>
    private static readonly Rect land = new(-1760, -1000, 3520, 2000);

    /// <summary>
    /// For each landscape, a function that returns whether a place is in a barrier. It caches its results, because the editor calls it in each frame.
    /// </summary>
    private static readonly ConditionalWeakTable<MapScenery, Func<Vector2, bool>> known = [];

    /// <summary>Removes the computed zones, so that they can be computed again.</summary>
    /// <param name="barriers">The barriers of the land before the change.</param>
    public static void Forget(MapData map, SKPath barriers) => map.zones.list.RemoveAll(zone => Follows(zone, barriers));

    /// <summary>Whether the map has its computed zones, or needs none.</summary>
    public static bool ArePresent(MapData map)
    {
        using var barriers = LandBarriers.Find(map);
        return barriers.IsEmpty || map.zones.list.Exists(zone => Follows(zone, barriers));
    }

    /// <summary>Computes the zones if they are missing.</summary>
    /// <param name="sides">The symmetry with which the player draws. The zones of sides that look alike are alike, too.</param>
    public static void Complete(MapData map, Symmetry sides)
    {
        if (ArePresent(map)) return;
        var scenery = (MapScenery)map.frontObjectSource!;
        using var barriers = LandBarriers.Find(map);
        using var water = GroundCoordinates.Join(scenery.water, except: scenery.isles);
        // Water and cliffs are found separately, because the intersection of two areas is often wrong if they have the same edge.
        using var wet = GroundCoordinates.Join(scenery.water, except: [.. scenery.isles, .. scenery.fords, .. scenery.bridges, .. scenery.ramps]);
        var drained = DataAsset.Instantiate(scenery);
        drained.water = [];
        using var cliffs = BarrierFinder.FindImpassable(drained);
        using var dry = cliffs.Op(water, SKPathOp.Difference);
        using var shallow = GroundCoordinates.Join(scenery.fords).Op(water, SKPathOp.Intersect);
        using var woods = FindWoods(scenery);
        Add(wet, ZoneType.Water | ZoneType.Obstacle);
        Add(dry, ZoneType.Obstacle);
        Add(woods, ZoneType.Obstacle);
        Add(shallow, ZoneType.Water | ZoneType.Slowdown);

        void Add(SKPath? area, ZoneType type)
        {
            if (area == null || area.IsEmpty) return;
            // Sides can differ if the player has changed the symmetry while drawing, or because cliffs are always below their hills.
            var symmetry = Array.Find(Symmetry.all, known => Array.TrueForAll(known.images, operation => sides.images.Contains(operation)
                && IsAlike(area, operation)))!;
            var slowdown = type.HasFlag(ZoneType.Slowdown) ? WadingSlowdown : 1;
            using var slice = symmetry.isRound ? FindSlice(area) : null;
            foreach (var piece in AreaDecomposition.Divide(slice ?? area, symmetry.FindShare(land)))
                foreach (var operation in symmetry.images.Prepend(SymmetryOperation.self))
                {
                    // Without the hull, a corner could point inwards after it was turned and rounded, and the map couldn't be saved.
                    var corners = StrokeConverter.GetConvexHull([.. piece.Select(corner => Vector2.Round(corner * operation))]);
                    if (!AreaDecomposition.IsSeen(corners)) continue;
                    var zone = new MapZonesModule.ZoneInfo { zoneType = type, slowdownValue = slowdown, points = corners };
                    if (Follows(zone, barriers)) map.zones.list.Add(zone); // a sliver beside the water would stay when the water has gone
                }
        }
    }

    /// <summary>The part of the woods that armies can't cross: everything except fords, bridges and ramps.</summary>
    public static SKPath FindWoods(MapScenery scenery)
        => GroundCoordinates.Join(scenery.woods, except: [.. scenery.fords, .. scenery.bridges, .. scenery.ramps]);

    /// <summary>
    /// Whether a zone was computed from the landscape. The editor doesn't show such a zone, because players see the terrain itself.
    /// </summary>
    public static bool IsOfLand(MapData map, MapZonesModule.ZoneInfo zone)
        => IsBarrier(zone) && known.GetValue((MapScenery)map.frontObjectSource!, _ => CreateLookup(map))(FindMiddle(zone));

    private static bool IsAlike(SKPath area, SymmetryOperation operation)
    {
        using var copy = new SKPath(area);
        copy.Transform(new(operation.x.x, -operation.y.x, 0, -operation.x.y, operation.y.y, 0, 0, 0, 1)); // in pictures, y points down
        using var difference = area.Op(copy, SKPathOp.Xor);
        return difference != null && AreaDecomposition.Divide(difference, land).Count == 0; // null if the areas are too complex to be compared
    }

    /// <summary>
    /// Returns the part of an area that is in the left one of three equal sectors around the centre of the map. The sector is slightly enlarged, so
    /// that there are no gaps between the sectors.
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

    private static Func<Vector2, bool> CreateLookup(MapData map)
    {
        var barriers = LandBarriers.Find(map);
        return MemorizeTool.Create<Vector2, bool>(position => Contains(barriers, position));
    }

    private static bool Contains(SKPath area, Vector2 position)
    {
        var at = GroundCoordinates.ToPicture(position);
        return area.Contains(at.X, at.Y);
    }
}
