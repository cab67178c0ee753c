using System.Runtime.InteropServices;
using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>An image of the territories' borders that fades in and out.</summary>
internal sealed class Borders : GroundImage
{
    private const float AppearDuration = 1;

    private bool isHiding;

    public Borders(Rect land, IEnumerable<BorderVisualizerComponent> borders) : base(land)
    {
        alpha = 0;
        foreach (var border in borders) Add(border);
    }

    public void Hide() => isHiding = true;

    protected override void Update(float elapsed)
    {
        alpha = float.Clamp(alpha + (isHiding ? -elapsed : elapsed) / AppearDuration, 0, 1);
        if (isHiding && alpha == 0) Destroy();
    }
}

/// <summary>The border of one territory: a narrow band along the outline, and a wider one that fades towards the inside.</summary>
public sealed class BorderVisualizerComponent : Node
{
    /// <summary>
    /// The maximum distance between two control points on the same edge, and the number of curve points between two control points.
    /// </summary>
    private const float SegmentLength = 100;
    private const int Slices = 3;

    /// <summary>The start and end of the bands, measured inwards from the outline.</summary>
    private static readonly (float from, float to, float alphaFrom, float alphaTo)[] bands = [(0, 10, 0, 1), (15, 50, 1, 0)];

    private readonly List<Vector2> corners = [];
    private readonly List<Color> colors = [];

    /// <param name="land">The visible land: borders outside aren't drawn.</param>
    /// <param name="zone">The corners of the territory, clockwise, or those of a hole in it, anticlockwise.</param>
    public BorderVisualizerComponent(Rect land, List<Vector2> zone, Color color)
    {
        var outline = Interpolate.NewCatmullRom([.. Divide(zone)], Slices, loop: true);
        for (var i = 1; i < outline.Count; i++)
        {
            if (!land.Contains(outline[i])) continue;
            var (from, to) = (FindInwards(outline, i - 1), FindInwards(outline, i));
            foreach (var band in bands) Add(outline[i - 1], from, outline[i], to, band, color);
        }
    }

    protected override void Draw(Painter painter) => painter.Triangles(CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(colors));

    /// <summary>Returns the control points on the edges of a territory. Its corners are left out, which makes the outline round.</summary>
    private static IEnumerable<Vector2> Divide(List<Vector2> zone)
    {
        for (var i = 0; i < zone.Count; i++)
        {
            var (from, to) = (zone[i], zone[(i + 1) % zone.Count]);
            var count = MathF.Ceiling(Vector2.Distance(from, to) / SegmentLength);
            for (var step = 1; step < count; step++) yield return Vector2.Lerp(from, to, step / count);
        }
    }

    /// <summary>
    /// Returns the unit vector from a position on the outline towards the inside. The outline is closed: its first and last positions are the same.
    /// </summary>
    private static Vector2 FindInwards(List<Vector2> outline, int index)
    {
        var previous = outline[index == 0 ? outline.Count - 2 : index - 1];
        var next = outline[index == outline.Count - 1 ? 1 : index + 1];
        var delta = ((next - outline[index]).normalized + (outline[index] - previous).normalized).normalized;
        return new(delta.y, -delta.x);
    }

    private void Add(Vector2 a, Vector2 inwardsA, Vector2 b, Vector2 inwardsB, (float from, float to, float alphaFrom, float alphaTo) band,
        Color color)
    {
        var outer = color.WithAlpha(band.alphaFrom * color.a);
        var inner = color.WithAlpha(band.alphaTo * color.a);
        corners.AddRange([a + inwardsA * band.from, a + inwardsA * band.to, b + inwardsB * band.from]);
        corners.AddRange([b + inwardsB * band.from, a + inwardsA * band.to, b + inwardsB * band.to]);
        colors.AddRange([outer, inner, outer, outer, inner, inner]);
    }
}
