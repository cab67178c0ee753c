using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>Finds free places for a building and its copies on the other sides of the map.</summary>
/// <param name="barriers">The barriers of the land, as <see cref="LandBarriers"/> finds them.</param>
/// <param name="moved">The indexes of buildings to ignore, since they are about to be moved.</param>
internal sealed class BuildingPlacement(MapData map, Symmetry symmetry, SKPath barriers, params IReadOnlyCollection<int> moved)
{
    /// <summary>The area in which buildings can stand, so that they are visible with their labels on every screen.</summary>
    public static readonly Rect area = new(-920, -540, 1840, 1080);

    /// <summary>
    /// The least distance between two buildings. If their horizontal distance is less than <c>HalfWidth</c>, their vertical distance must be at least
    /// <c>ApartBehind</c>, so that the front one doesn't hide the other.
    /// </summary>
    private const float Apart = 300, ApartBehind = 360, HalfWidth = 150;

    /// <summary>The distance between the places that the search tries. The small step also finds narrow gaps on a nearly full map.</summary>
    private const float Step = 20, SmallStep = 5;

    /// <summary>Half the size of the free area around a building.</summary>
    private static readonly Vector2 yard = new(105, 65);

    private readonly SymmetryOperation[] images = [SymmetryOperation.self, .. symmetry.images];
    private readonly Vector2[] others = [.. map.pointsOnMap.Select(point => point.position).Where((_, point) => !moved.Contains(point))];

    /// <summary>
    /// Whether the building must keep its number of copies. Otherwise, a building and its copies can merge in the middle of the map.
    /// </summary>
    private bool keepsAll { get; init; }

    private readonly MapZonesModule.ZoneInfo[] thickets = [.. map.zones.list.Where(zone => zone.zoneType.HasFlag(ZoneType.Obstacle))];

    /// <summary>Moves buildings out of water and forests and off cliffs. A building stays if there is no free place for it.</summary>
    public static void MoveAshore(MapData map, Symmetry symmetry)
    {
        using var barriers = LandBarriers.Find(map);
        var (ground, lanterns) = (new BuildingPlacement(map, symmetry, barriers), new Lanterns(map));
        for (var i = 0; i < map.pointsOnMap.Count; i++)
        {
            var home = map.points.list[i].position;
            if (ground.IsFirm(home)) continue;
            var own = symmetry.Of(map.points.list[i].startType);
            var alike = own.FindCopies(map, i);
            var placement = new BuildingPlacement(map, own, barriers, [.. alike.Select(twin => twin.building)]) { keepsAll = true };
            if ((placement.FindNear(home) ?? placement.FindGap(home)) is not { } position) continue;
            foreach (var (twin, operation) in alike) map.points.list[twin].position = position * operation;
        }
        lanterns.Follow();
    }

    /// <summary>Searches for a free place, starting at the wanted one. Returns null if the search finds none.</summary>
    public Vector2? FindNear(Vector2 wanted) => FindNear(wanted, Step);

    /// <summary>Like <see cref="FindNear(Vector2)"/>, but searches in smaller steps, so that it also finds narrow gaps. This takes longer.</summary>
    public Vector2? FindGap(Vector2 wanted) => FindNear(wanted, SmallStep);

    private Vector2? FindNear(Vector2 wanted, float step)
    {
        wanted = Vector2.Round(Vector2.Min(Vector2.Max(wanted, area.position), area.position + area.size));
        for (var distance = 0f; distance < area.width; distance += step)
        {
            var count = int.Max(1, (int)(2 * MathF.PI * distance / step));
            for (var i = 0; i < count; i++)
            {
                var (sine, cosine) = MathF.SinCos(2 * MathF.PI * i / count);
                var position = Vector2.Round(wanted + new Vector2(cosine, sine) * distance);
                if (IsFree(position)) return position;
            }
            if (distance == 0 && FindOnAxis(wanted) is { } middle) return middle;
        }
        return null;
    }

    /// <summary>
    /// Returns a free place near the wanted one at which a building is its own copy, such as on an axis of symmetry; null if there is none.
    /// </summary>
    private Vector2? FindOnAxis(Vector2 wanted)
        => symmetry.images.Select(operation => Vector2.Round(operation.FindMiddle(wanted)))
            .Where(position => Vector2.Distance(position, wanted) < Apart / 2 && IsFree(position))
            .Cast<Vector2?>().FirstOrDefault();

    /// <summary>
    /// Whether a building fits at a place. This is called for thousands of places on a full map, so the expensive checks come last.
    /// </summary>
    private bool IsFree(Vector2 position)
    {
        if (keepsAll && images.Select(operation => Vector2.Round(position * operation)).Distinct().Count() != moved.Count) return false;
        foreach (var operation in images)
        {
            var twin = position * operation;
            if (!area.Contains(twin)) return false;
            foreach (var other in others)
                if (!IsApart(twin, other)) return false;
            foreach (var third in images)
                if (position * third != twin && !IsApart(twin, position * third)) return false;
        }
        return Array.TrueForAll(images, operation => IsFirm(position * operation));
    }

    private static bool IsApart(Vector2 position, Vector2 other)
    {
        var delta = position - other;
        return delta.magnitude >= Apart && (MathF.Abs(delta.x) >= HalfWidth || MathF.Abs(delta.y) >= ApartBehind);
    }

    /// <summary>Whether a place is on firm ground: not in water, on a cliff or in a forest.</summary>
    public bool IsFirm(Vector2 position) => IsOutside(barriers, position)
        && FindYard(position).All(corner => !Array.Exists(thickets, zone => zone.IsPointInside(corner)));

    /// <summary>Whether a building at a place is outside of an area.</summary>
    /// <param name="part">The size of the area around the building that is checked, relative to the usual free area.</param>
    public static bool IsOutside(SKPath area, Vector2 position, float part = 1)
        => FindYard(position, part).Select(corner => GroundCoordinates.ToPicture(corner)).All(corner => !area.Contains(corner.X, corner.Y));

    private static IEnumerable<Vector2> FindYard(Vector2 position, float part = 1)
    {
        for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++) yield return position + yard * new Vector2(x, y) * part;
    }
}
