using KX;
using VL2.Database;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>The symmetry of a map. Changes on one side are repeated on the others.</summary>
/// <param name="name">The name of the symmetry in the keys of texts.</param>
/// <param name="images">The symmetry operation for each of the other sides.</param>
public sealed record Symmetry(string name, SymmetryOperation[] images)
{
    private const float Tolerance = 3;

    /// <summary>No symmetry.</summary>
    public static readonly Symmetry none = new("None", []);

    /// <summary>All symmetries, those with the most sides first.</summary>
    public static readonly Symmetry[] all =
    [
        new("Four", [SymmetryOperation.Flip(-1, -1), SymmetryOperation.Flip(-1, 1), SymmetryOperation.Flip(1, -1)]),
        new("Three", [SymmetryOperation.Turn(1 / 3f), SymmetryOperation.Turn(2 / 3f)]),
        new("Turned", [SymmetryOperation.Flip(-1, -1)]), new("LeftAndRight", [SymmetryOperation.Flip(-1, 1)]),
        new("AboveAndBelow", [SymmetryOperation.Flip(1, -1)]), none,
    ];

    /// <summary>Whether the sides are three sectors around the centre.</summary>
    public bool isRound => Array.Exists(images, operation => !operation.isMutual);

    /// <summary>Finds the symmetry of a map by the places of its buildings. The graveyard is ignored, since all sides share it.</summary>
    public static Symmetry Find(MapData map)
    {
        var positions = map.pointsOnMap.FindAll(point => point.startType != PointType.Graveyard).ConvertAll(point => point.position);
        return Array.Find(all, symmetry
            => positions.TrueForAll(position => Array.TrueForAll(symmetry.images, operation => FindAt(positions, position * operation) >= 0)))!;
    }

    /// <summary>Returns the symmetry for a type of building: none for the graveyard, which all sides share.</summary>
    public Symmetry Of(PointType type) => type == PointType.Graveyard ? none : this;

    /// <summary>Returns a place and its copies on the other sides.</summary>
    public IEnumerable<Vector2> Repeat(Vector2 position) => images.Select(operation => position * operation).Prepend(position);

    /// <summary>
    /// Returns the part of the map that fills the whole map together with its copies on the other sides. If the sides are sectors
    /// (<see cref="isRound"/>), this is the whole map, because a sector isn't a rectangle.
    /// </summary>
    public Rect FindShare(Rect land)
    {
        var left = Array.Exists(images, operation => operation == SymmetryOperation.Flip(-1, 1)) ? 0 : land.xMin;
        var low = Array.Exists(images, operation => operation.y.y == -1) ? 0 : land.yMin;
        return new(left, low, land.xMax - left, land.yMax - low);
    }

    /// <summary>Returns a building and its copies on the other sides, each with its symmetry operation.</summary>
    public List<(int building, SymmetryOperation operation)> FindCopies(MapData map, int building)
        => [.. images.Select(operation => (building: FindCopy(map, building, operation), operation)).Prepend((building, SymmetryOperation.self))
            .Where(twin => twin.building >= 0).DistinctBy(twin => twin.building)]; // on an axis, several sides share a copy

    /// <summary>Returns the index of a building's copy on another side; -1 if there is none, or if the building is its own copy.</summary>
    public static int FindCopy(MapData map, int point, SymmetryOperation operation)
    {
        var positions = map.pointsOnMap.ConvertAll(other => other.position);
        var twin = FindAt(positions, positions[point] * operation);
        var graveyard = Graveyard.Find(map);
        return twin == point || twin == graveyard || point == graveyard ? -1 : twin;
    }

    private static int FindAt(List<Vector2> positions, Vector2 position)
        => positions.FindIndex(other => (other - position).sqrMagnitude < Tolerance * Tolerance);
}

/// <summary>A symmetry operation, which maps a place on one side to the corresponding place on another.</summary>
/// <param name="x">The image of the unit vector in the direction of x.</param>
/// <param name="y">The image of the unit vector in the direction of y.</param>
public readonly record struct SymmetryOperation(Vector2 x, Vector2 y)
{
    /// <summary>The operation that leaves each place where it is.</summary>
    public static readonly SymmetryOperation self = Flip(1, 1);

    /// <summary>The number of repetitions after which every operation leads back to the first place.</summary>
    private const int Round = 6;

    /// <summary>Whether the operation is its own inverse.</summary>
    public bool isMutual => new Vector2(1, 0) * this * this == new Vector2(1, 0);

    public static Vector2 operator *(Vector2 position, SymmetryOperation operation) => operation.x * position.x + operation.y * position.y;

    /// <param name="x">1 to keep the horizontal direction, -1 to flip it.</param>
    /// <param name="y">1 to keep the vertical direction, -1 to flip it.</param>
    public static SymmetryOperation Flip(int x, int y) => new(new(x, 0), new(0, y));

    /// <param name="part">The angle as a share of a full turn, counter-clockwise.</param>
    public static SymmetryOperation Turn(float part)
    {
        var (sine, cosine) = MathF.SinCos(2 * MathF.PI * part);
        return new(new(cosine, sine), new(-sine, cosine));
    }

    /// <summary>Returns the nearest place that the operation doesn't move.</summary>
    public Vector2 FindMiddle(Vector2 position)
    {
        var (sum, at) = (Vector2.zero, position);
        for (var i = 0; i < Round; i++) (sum, at) = (sum + at, at * this);
        return sum / Round;
    }
}
