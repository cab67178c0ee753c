using KX;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>An object on the map other than a building, for example a lake or a wall.</summary>
/// <param name="list">The list of all objects of its type.</param>
internal readonly record struct MapObject(MapObjectList list, int index)
{
    /// <summary>Objects and corners count as copies of each other up to this distance from exact symmetry.</summary>
    public const float Tolerance = 45;

    /// <summary>The gap between an object and the copy that the player makes of it, and the greatest distance between their centres.</summary>
    private const float Gap = 40, MaxDistance = 300;

    /// <summary>Returns all objects at a place, the top one first.</summary>
    /// <param name="camera">The view of the map in the editor.</param>
    public static IEnumerable<MapObject> FindAt(EditorCamera camera, MapData map, Vector2 position)
    {
        foreach (var list in MapObjectList.all)
            for (var i = list.Count(map) - 1; i >= 0; i--)
                if (Array.Exists(list.findSprites(camera, i), sprite => EditorCamera.IsOn(sprite, position)) || Covers(list.Get(map, i), position))
                    yield return new(list, i);
    }

    /// <summary>Whether the object stands on the land like a building, instead of being painted on the ground.</summary>
    public bool HasSprites(EditorCamera camera) => list.findSprites(camera, index).Length > 0;

    /// <summary>Whether the object exists on the map, and players can select it.</summary>
    public bool ExistsOn(MapData map) => index < list.Count(map) && list.Get(map, index) != null;

    public Vector2 GetMiddle(MapData map) => StrokeConverter.MiddleOf(list.Get(map, index)!);

    /// <summary>Returns the outline with the object's corners; null if they can't be dragged.</summary>
    public Outline? GetOutline(MapData map) => list.hasCorners && list.Get(map, index) is { } shape ? new(shape) : null;

    /// <summary>Whether a corner can be dragged. The ends of a road stay at their buildings.</summary>
    public bool IsFree(Outline outline, int corner) => !list.keepsEnds || (corner > 0 && corner < outline.corners.Count - 1);

    /// <summary>Returns the object and its copies on the other sides, each once, with its symmetry operation.</summary>
    public List<(int index, SymmetryOperation operation)> FindCopies(MapData map, Symmetry symmetry)
        => [.. FindImages(map, symmetry).DistinctBy(twin => twin.index)];

    /// <summary>
    /// Returns the object and its copies on the other sides, each with its symmetry operation. An object that is its own copy, for example on an axis
    /// of symmetry, is included several times.
    /// </summary>
    public List<(int index, SymmetryOperation operation)> FindImages(MapData map, Symmetry symmetry)
    {
        var (list, own, middle) = (this.list, index, GetMiddle(map));
        return
        [
            (own, SymmetryOperation.self),
            .. symmetry.images.Select(operation => (index: FindNear(middle * operation), operation)).Where(twin => twin.index >= 0),
        ];

        int FindNear(Vector2 position) => Enumerable.Range(0, list.Count(map))
            .Where(i => list.Get(map, i) is { } other && Vector2.Distance(StrokeConverter.MiddleOf(other), position) < Tolerance)
            .DefaultIfEmpty(-1).First();
    }

    public void Remove(MapData map, Symmetry symmetry)
    {
        foreach (var (twin, _) in FindCopies(map, symmetry).OrderByDescending(entry => entry.index)) list.RemoveAt(map, twin);
    }

    /// <summary>Adds a copy beside the object, and repeats it on the other sides.</summary>
    /// <returns>The copy beside the object.</returns>
    public MapObject Copy(MapData map, Symmetry symmetry)
    {
        var (copy, middle, points) = (new MapObject(list, list.Count(map)), GetMiddle(map), list.Get(map, index)!.points);
        var distance = MathF.Min(points.Max(position => position.x) - points.Min(position => position.x) + Gap, MaxDistance);
        var delta = new Vector2(middle.x > 0 ? -distance : distance, 0);
        foreach (var operation in symmetry.images.Prepend(SymmetryOperation.self)
            .DistinctBy(operation => Vector2.Round((middle + delta) * operation / Tolerance)))
        {
            list.Copy(map, index);
            list.Move(map, list.Count(map) - 1, position => (position + delta) * operation);
        }
        return copy;
    }

    public void Move(MapData map, Symmetry symmetry, Vector2 delta)
    {
        foreach (var (twin, operation) in FindCopies(map, symmetry)) list.Move(map, twin, position => position + delta * operation);
    }

    public void Change(MapData map, Symmetry symmetry, Action<object> change)
    {
        foreach (var (twin, _) in FindCopies(map, symmetry)) list.Change(map, twin, change);
    }

    private static bool Covers(MapScenery.Shape? shape, Vector2 position)
    {
        if (shape == null) return false;
        var at = GroundCoordinates.ToPicture(position);
        using var area = GroundCoordinates.ToPath(shape);
        return area.Contains(at.X, at.Y);
    }
}
