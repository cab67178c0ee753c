using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Views.Ground;

/// <summary>Fills the area beyond <see cref="MirroredEdges"/> with a plain colour, into which the land fades.</summary>
public sealed class Outskirts(MapCamera camera) : Node
{
    /// <summary>The largest width of the fading part.</summary>
    private const float MaxWidth = 300;

    /// <summary>How far the view can extend beyond its usual edge while it shakes.</summary>
    private const float Shake = 100;

    private readonly Color color = camera.ground.scenery.beyond
        ?? Color.Lerp(camera.ground.scenery.style.ground * camera.ground.scenery.style.light, Theme.outline, 0.7f);

    protected override void Draw(Painter painter)
    {
        var (land, view) = (MirroredEdges.Extend(camera.ground.land), camera.view);
        var (left, low) = (view.xMin - Shake, view.yMin - Shake);
        var (width, height) = (new Vector2(view.width + 2 * Shake, 0), new Vector2(0, view.height + 2 * Shake));
        Fade(painter, land.xMin - view.xMin, new(land.xMin, low), height, new(-1, 0));
        Fade(painter, view.xMax - land.xMax, new(land.xMax, low), height, new(1, 0));
        Fade(painter, land.yMin - view.yMin, new(left, land.yMin), width, new(0, -1));
        Fade(painter, view.yMax - land.yMax, new(left, land.yMax), width, new(0, 1));
    }

    /// <param name="beyond">How far the view extends beyond the edge of the land.</param>
    /// <param name="start">The start of the edge, which runs in the direction of <paramref name="along"/>.</param>
    private void Fade(Painter painter, float beyond, Vector2 start, Vector2 along, Vector2 outwards)
    {
        if (beyond <= 0) return;
        Shade(painter, start - outwards * MathF.Min(MaxWidth, 3 * beyond), start, along, color.WithAlpha(0));
        Shade(painter, start, start + outwards * (beyond + Shake), along, color);
    }

    private void Shade(Painter painter, Vector2 from, Vector2 to, Vector2 along, Color first)
        => painter.Triangles([from, from + along, to, from + along, to + along, to], [first, first, color, first, color, color]);
}
