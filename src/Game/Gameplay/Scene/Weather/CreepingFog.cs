using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>
/// Fog all around the light of a lantern, which is carried over the land. A line of sparks shows how far the light will reach soon, and warm light
/// lies along the edge.
/// </summary>
internal sealed class CreepingFog : Node
{
    private const float WaveHeight = 22;

    /// <summary>How far outside the edge the fog is so dense, from the light on.</summary>
    private static readonly (float outside, float density)[] rings = [(-70, 0), (10, 0.5f), (110, 0.86f), (420, 1), (6000, 1)];

    private static readonly Color near = Color.Parse("#dfe3ee"), far = Color.Parse("#a9b2cb"), glow = Color.Parse("#ffe0a0"), spark = Color.Parse("#fff3cf");

    private readonly GameplayComponent root;
    private readonly FrameEdge edge;
    private readonly Vector2[][] lines = Array.ConvertAll(rings, _ => new Vector2[FrameEdge.Steps + 1]);
    private readonly Vector2[] corners = new Vector2[6 * FrameEdge.Steps * (rings.Length - 1)];
    private readonly Color[] colors;

    public CreepingFog(GameplayComponent root)
    {
        (this.root, edge) = (root, new(root.perception.frame, WaveHeight));
        colors = [.. Enumerable.Range(1, rings.Length - 1).SelectMany(FindColors)];
    }

    protected override void Update(float elapsed) => edge.Update(elapsed);

    protected override void Draw(Painter painter)
    {
        var (lit, soon) = (edge.FindNow(root.battle), edge.FindSoon(root.battle));
        painter.Line(edge.Surround(lit, outside: -45), glow.WithAlpha(0.16f), 150);
        if (soon != lit) DrawSparks(painter, edge.Surround(soon));
        for (var i = 0; i < rings.Length; i++) edge.Surround(lit, lag: i * 0.13f, rings[i].outside).CopyTo(lines[i], 0);
        painter.Triangles(FindCorners(), colors);
    }

    private static void DrawSparks(Painter painter, Vector2[] line)
    {
        for (var i = 0; i < FrameEdge.Steps; i++)
        {
            var place = line[i];
            painter.Fill(new(place.x - 9, place.y - 5, 18, 10), spark.WithAlpha(0.85f), 5);
        }
    }

    private Vector2[] FindCorners()
    {
        var next = 0;
        for (var ring = 1; ring < rings.Length; ring++)
            for (var i = 0; i < FrameEdge.Steps; i++)
            {
                var (inner, outer) = (lines[ring - 1], lines[ring]);
                ReadOnlySpan<Vector2> cell = [inner[i], inner[i + 1], outer[i], inner[i + 1], outer[i + 1], outer[i]];
                cell.CopyTo(corners.AsSpan(next));
                next += cell.Length;
            }
        return corners;
    }

    /// <summary>Of the cells between a ring and the one before.</summary>
    private static IEnumerable<Color> FindColors(int ring)
    {
        var (inner, outer) = (FindColor(ring - 1), FindColor(ring));
        return Enumerable.Repeat<Color[]>([inner, inner, outer, inner, outer, outer], FrameEdge.Steps).SelectMany(cell => cell);
    }

    private static Color FindColor(int ring)
        => Color.Lerp(near, far, (float)ring / (rings.Length - 1)).WithAlpha(rings[ring].density);
}
