using KX;
using VL2.Database;

namespace VL2.MapEditor.Terrain;

/// <summary>A corner that the player has pressed, with the object to which it belongs.</summary>
/// <param name="index">The index of the corner, or of the corner after which a new one is inserted.</param>
/// <param name="place">The corner's place at the start of the drag.</param>
/// <param name="isNew">Whether the player has created the corner by pressing an edge.</param>
internal readonly record struct MapObjectCorner(MapObject mapObject, int index, Vector2 place, bool isNew)
{
    /// <summary>
    /// The greatest distance at which a press hits a corner, as a share of the distance between the corner and its nearest neighbour. This leaves
    /// room on the edge, where a press adds a corner.
    /// </summary>
    private const float OwnShare = 0.4f;

    /// <summary>Returns the corner within reach of a place, or null.</summary>
    public static MapObjectCorner? FindCorner(MapObject mapObject, MapData map, Vector2 position, float reach)
    {
        if (mapObject.GetOutline(map) is not { } outline || outline.FindCorner(position, reach) is not (>= 0 and var corner)) return null;
        var home = outline.corners[corner].place;
        return mapObject.IsFree(outline, corner) && Vector2.Distance(home, position) <= OwnShare * outline.GetRoom(corner)
            ? new(mapObject, corner, home, isNew: false) : null;
    }

    /// <summary>Returns a new corner at this place; null if no edge is within reach.</summary>
    public static MapObjectCorner? FindEdge(MapObject mapObject, MapData map, Vector2 position, float reach)
        => mapObject.GetOutline(map)?.FindEdge(position, reach) is >= 0 and var edge ? new(mapObject, edge, position, isNew: true) : null;

    /// <summary>Computes the outlines of the object and its copies after a drag of the corner.</summary>
    /// <param name="near">The distance at which the corner merges with a neighbouring one.</param>
    public List<(int index, Outline outline)> PreviewDrag(MapData map, Symmetry symmetry, Vector2 delta, float near)
    {
        var (list, isNew, position) = (mapObject.list, this.isNew, this.place + delta);
        return [.. FindCopies(map, symmetry).GroupBy(twin => twin.index).Select(twins =>
        {
            var outline = new Outline(list.Get(map, twins.Key)!);
            foreach (var held in twins.GroupBy(twin => twin.at, twin => Vector2.Round(position * twin.operation)).OrderByDescending(held => held.Key))
                if (isNew) outline.Insert(held.Key, held);
                else outline.Move(held.Key, [.. held]);
            outline.Join(near);
            if (list.isConvex && !outline.MakeConvex()) outline = new(list.Get(map, twins.Key)!);
            return (twins.Key, outline);
        })];
    }

    /// <summary>
    /// Returns the corner and its copies on the other sides: the index of the object, the index of the corner in its outline, and the symmetry
    /// operation. A corner that is its own copy, for example on an axis of symmetry, is included several times.
    /// </summary>
    public List<(int index, int at, SymmetryOperation operation)> FindCopies(MapData map, Symmetry symmetry)
    {
        var (corner, own) = (this, mapObject.GetOutline(map)!);
        return [.. mapObject.FindImages(map, symmetry)
            .Select(twin => (twin.index, at: corner.FindIn(new(corner.mapObject.list.Get(map, twin.index)!), own, twin.operation), twin.operation))
            .Where(twin => twin.at >= 0)];
    }

    /// <summary>Returns the index of the corresponding corner or edge in a copy's outline; -1 if there is none.</summary>
    private int FindIn(Outline other, Outline own, SymmetryOperation operation)
    {
        var first = other.FindCorner(own.corners[index].place * operation, MapObject.Tolerance);
        if (first < 0 || !isNew) return first;
        var second = other.FindCorner(own.corners[(index + 1) % own.corners.Count].place * operation, MapObject.Tolerance);
        var (low, high) = (int.Min(first, second), int.Max(first, second));
        if (low < 0) return -1;
        if (high - low == 1) return low;
        var isClosing = other.isRing && low == 0 && high == other.corners.Count - 1; // this edge leads from the last corner back to the first
        return isClosing ? high : -1;
    }
}
