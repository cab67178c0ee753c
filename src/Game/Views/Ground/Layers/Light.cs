using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>
/// The light on the land, which is bluish towards the edges and darker under trees. The shade makes a wood look like one mass instead of single trees
/// on a lawn.
/// </summary>
internal static class Light
{
    /// <summary>The distance outside of the land's edge at which the light is coolest, and the width of the transition.</summary>
    private const float BeyondEdge = 210, Fading = 1137;

    private static readonly Color far = Color.Parse("#a3b4d4");
    private static readonly Color dusk = Color.Parse("#4c6080");

    public static void Paint(SKCanvas canvas, SKRect area, GroundStyle style, MapScenery.Thing[] plants)
        => SoftShapePainter.Paint(canvas, area, SKBlendMode.Modulate, light =>
    {
        PaintSun(light, area);
        PaintShade(light, style, from plant in plants
                                 where style.trees.Contains(plant.picture)
                                 select (GroundCoordinates.ToPicture(plant.at), plant.scale));
    });

    private static void PaintSun(SKCanvas light, SKRect area)
    {
        var reach = area.Width / 2 + BeyondEdge;
        light.Save();
        light.Translate(area.Left + area.Width * 0.46f, area.Top + area.Height * 0.45f);
        light.Scale(1, area.Height * 0.6f / reach);
        using var shader = SKShader.CreateRadialGradient(default, reach, [SKColors.White, SKColors.White, far.ToSkia()], [0, 1 - Fading / reach, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        light.DrawPaint(paint);
        light.Restore();
    }

    /// <param name="trees">The positions of the trees in the picture, and their scales.</param>
    public static void PaintShade(SKCanvas light, GroundStyle style, IEnumerable<(SKPoint at, float scale)> trees)
    {
        var tone = Color.Lerp(style.mark, dusk, 0.5f);
        using var shader = SKShader.CreateRadialGradient(default, 1, [tone.ToSkia(0.5f), tone.ToSkia(0.4f), tone.ToSkia(0)], [0, 0.45f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        foreach (var (at, scale) in trees)
        {
            light.Save();
            // the light comes from the upper left
            light.Translate(at.X + 26, at.Y + 12);
            light.Scale(165 * scale, 165 * scale * GroundCoordinates.Tilt);
            light.DrawCircle(0, 0, 1, paint);
            light.Restore();
        }
    }
}
