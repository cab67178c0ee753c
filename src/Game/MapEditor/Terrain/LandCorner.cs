using KX;
using VL2.Database;

namespace VL2.MapEditor.Terrain;

/// <summary>A corner of something on the land in somebody's hand.</summary>
/// <param name="index">The number of the corner, or of the one after which a new one begins.</param>
/// <param name="place">The place at which the corner was taken hold of.</param>
/// <param name="isNew">Whether the corner was an edge until it was pressed.</param>
internal readonly record struct LandCorner(LandShape shape, int index, Vector2 place, bool isNew)
{
    /// <summary>The part of the way to the next corner that belongs to a corner, however near they are to each other. The rest is its edge.</summary>
    private const float OwnShare = 0.4f;

    /// <summary>Finds the corner that can be taken hold of at a place.</summary>
    public static LandCorner? FindCorner(LandShape shape, MapData map, Vector2 place, float reach)
    {
        if (shape.GetOutline(map) is not { } outline || outline.FindCorner(place, reach) is not (>= 0 and var corner)) return null;
        var home = outline.corners[corner].place;
        return shape.IsFree(outline, corner) && Vector2.Distance(home, place) <= OwnShare * outline.GetRoom(corner)
            ? new(shape, corner, home, isNew: false) : null;
    }

    /// <summary>Finds the edge that can be taken hold of at a place, where a new corner begins.</summary>
    public static LandCorner? FindEdge(LandShape shape, MapData map, Vector2 place, float reach)
        => shape.GetOutline(map)?.FindEdge(place, reach) is >= 0 and var edge ? new(shape, edge, place, isNew: true) : null;

    /// <summary>What becomes of the thing and of those like it when the corner is dragged.</summary>
    /// <param name="near">A corner this near to the next one becomes one with it.</param>
    public List<(int index, Outline outline)> Foresee(MapData map, Sides sides, Vector2 way, float near)
    {
        var (list, isNew, place) = (shape.list, this.isNew, this.place + way);
        return [.. FindAlike(map, sides).GroupBy(twin => twin.index).Select(twins =>
        {
            var outline = new Outline(list.Get(map, twins.Key)!);
            foreach (var held in twins.GroupBy(twin => twin.at, twin => Vector2.Round(place * twin.image)).OrderByDescending(held => held.Key))
                if (isNew) outline.Insert(held.Key, held);
                else outline.Move(held.Key, [.. held]);
            outline.Join(near);
            if (list.isConvex && !outline.Bulge()) outline = new(list.Get(map, twins.Key)!);
            return (twins.Key, outline);
        })];
    }

    /// <summary>
    /// The corner and those like it on all sides, each with how it lies there. One in the middle of the land is there several times.
    /// </summary>
    public List<(int index, int at, SideImage image)> FindAlike(MapData map, Sides sides)
    {
        var (corner, own) = (this, shape.GetOutline(map)!);
        return [.. shape.FindImages(map, sides)
            .Select(twin => (twin.index, at: corner.FindIn(new(corner.shape.list.Get(map, twin.index)!), own, twin.image), twin.image))
            .Where(twin => twin.at >= 0)];
    }

    /// <summary>The corner or the edge of another outline that lies there as this one does here; -1 if there is none.</summary>
    private int FindIn(Outline other, Outline own, SideImage image)
    {
        var first = other.FindCorner(own.corners[index].place * image, LandShape.Tolerance);
        if (first < 0 || !isNew) return first;
        var second = other.FindCorner(own.corners[(index + 1) % own.corners.Count].place * image, LandShape.Tolerance);
        var (low, high) = (int.Min(first, second), int.Max(first, second));
        if (low < 0) return -1;
        if (high - low == 1) return low;
        var isClosing = other.isRing && low == 0 && high == other.corners.Count - 1; // it leads from the last corner back to the first
        return isClosing ? high : -1;
    }
}
