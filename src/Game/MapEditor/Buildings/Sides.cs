using KX;
using VL2.Database;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>How the sides of a land correspond, around its middle. What is done for one of them happens for the others.</summary>
/// <param name="name">The name of the text that people read when they choose among such sides.</param>
/// <param name="images">How each of the other sides looks from the first.</param>
public sealed record Sides(string name, SideImage[] images)
{
    private const float Tolerance = 3;

    /// <summary>No sides: each building stands for itself.</summary>
    public static readonly Sides none = new("None", []);

    /// <summary>All ways in which sides can correspond, those with the most sides first.</summary>
    public static readonly Sides[] all =
    [
        new("Four", [SideImage.Flip(-1, -1), SideImage.Flip(-1, 1), SideImage.Flip(1, -1)]),
        new("Three", [SideImage.Turn(1 / 3f), SideImage.Turn(2 / 3f)]),
        new("Turned", [SideImage.Flip(-1, -1)]), new("LeftAndRight", [SideImage.Flip(-1, 1)]), new("AboveAndBelow", [SideImage.Flip(1, -1)]), none,
    ];

    /// <summary>Whether the sides lie around the middle like slices of a cake.</summary>
    public bool isRound => Array.Exists(images, image => !image.isMutual);

    /// <summary>Finds how the sides of a finished map correspond. Its graveyard is everybody's, wherever it lies.</summary>
    public static Sides Find(MapData map)
    {
        var places = map.pointsOnMap.FindAll(point => point.startType != PointType.Graveyard).ConvertAll(point => point.position);
        return Array.Find(all, sides => places.TrueForAll(place => Array.TrueForAll(sides.images, image => FindAt(places, place * image) >= 0)))!;
    }

    /// <summary>The sides on which a building of this type has another one like it. A graveyard belongs to all of them.</summary>
    public Sides Of(PointType type) => type == PointType.Graveyard ? none : this;

    /// <summary>A place itself, and its images on the other sides.</summary>
    public IEnumerable<Vector2> Repeat(Vector2 place) => images.Select(image => place * image).Prepend(place);

    /// <summary>A part of the land from which all others follow. Where they are <see cref="isRound"/>, that is no rectangle.</summary>
    public Rect FindShare(Rect land)
    {
        var left = Array.Exists(images, image => image == SideImage.Flip(-1, 1)) ? 0 : land.xMin;
        var low = Array.Exists(images, image => image.y.y == -1) ? 0 : land.yMin;
        return new(left, low, land.xMax - left, land.yMax - low);
    }

    /// <summary>The building that stands on another side as this one does here; -1 if there is none, or only itself.</summary>
    public static int FindTwin(MapData map, int point, SideImage image)
    {
        var places = map.pointsOnMap.ConvertAll(other => other.position);
        var twin = FindAt(places, places[point] * image);
        var graveyard = Graveyard.Find(map);
        return twin == point || twin == graveyard || point == graveyard ? -1 : twin;
    }

    private static int FindAt(List<Vector2> places, Vector2 place) => places.FindIndex(other => (other - place).sqrMagnitude < Tolerance * Tolerance);
}

/// <summary>How a place on one side of a land lies on another side.</summary>
/// <param name="x">Where the first side's x points on the other side.</param>
/// <param name="y">Where the first side's y points on the other side.</param>
public readonly record struct SideImage(Vector2 x, Vector2 y)
{
    /// <summary>The image of a side on itself.</summary>
    public static readonly SideImage self = Flip(1, 1);

    /// <summary>After this many steps, each from a place to its image, one is back at the first place, whatever the image is.</summary>
    private const int Round = 6;

    /// <summary>Whether the image of the image is the place itself.</summary>
    public bool isMutual => new Vector2(1, 0) * this * this == new Vector2(1, 0);

    public static Vector2 operator *(Vector2 place, SideImage image) => image.x * place.x + image.y * place.y;

    /// <param name="x">1: the same way, -1: the other way.</param>
    /// <param name="y">1: what lies above stays there, -1: it lies below.</param>
    public static SideImage Flip(int x, int y) => new(new(x, 0), new(0, y));

    /// <param name="part">The part of a whole turn, against the clock.</param>
    public static SideImage Turn(float part)
    {
        var (sine, cosine) = MathF.SinCos(2 * MathF.PI * part);
        return new(new(cosine, sine), new(-sine, cosine));
    }

    /// <summary>The nearest place that is its own image.</summary>
    public Vector2 FindMiddle(Vector2 place)
    {
        var (sum, at) = (Vector2.zero, place);
        for (var i = 0; i < Round; i++) (sum, at) = (sum + at, at * this);
        return sum / Round;
    }
}
