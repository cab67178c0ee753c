using KX;

namespace VL2.MapEditor;

/// <summary>How a place on one side of a land lies on another side.</summary>
/// <param name="x">Where x points there.</param>
/// <param name="y">Where y points there.</param>
public readonly record struct SideImage(Vector2 x, Vector2 y)
{
    /// <summary>The same side.</summary>
    public static readonly SideImage self = Flip(1, 1);

    /// <summary>So often any image is taken of the last one until all are back where they were.</summary>
    private const int Round = 6;

    /// <summary>Whether the image of the image is the place itself.</summary>
    public bool isMutual => new Vector2(1, 0) * this * this == new Vector2(1, 0);

    public static Vector2 operator *(Vector2 place, SideImage image) => image.x * place.x + image.y * place.y;

    /// <param name="x">1: the same way, -1: the other way.</param>
    /// <param name="y">The same for what lies above and below.</param>
    public static SideImage Flip(int x, int y) => new(new(x, 0), new(0, y));

    /// <param name="part">Of a whole turn, against the clock.</param>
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
