/*
 * Paints the sea from its depth to its foam: one flat colour, a soft glow of shallower water along
 * the wall, scattered waves, and at last the foam at the wall. Nothing here clips to the hole, and
 * the first colour fills the whole clip of the canvas, so the caller's clip decides where the sea
 * ends. The glow goes through SmallCanvas, the rest is drawn at full resolution.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>The sea far below a cliff: deep, and white where it breaks on the rocks.</summary>
internal static class Surf
{
    /// <param name="hole">All of the sea, with the wall above it.</param>
    public static void Paint(SKCanvas canvas, SKPath hole, SKPath wall, GroundStyle style, Random random)
    {
        canvas.DrawColor(style.deepWater.ToSkia());
        SmallCanvas.Paint(canvas, hole.Bounds, SKBlendMode.SrcOver, soft =>
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 30);
            using var shallow = Hand.Pen(style.water, 130, 0.9f);
            shallow.MaskFilter = blur;
            soft.DrawPath(wall, shallow);
        });
        PaintSwell(canvas, hole.Bounds, style, random);
        using var far = Hand.Pen(Color.Lerp(style.water, Color.white, 0.5f), 5, 0.7f);
        using var foam = Hand.Pen(Color.white, 22, 0.9f);
        using var gaps = SKPathEffect.CreateDash([120, 40, 60, 90, 200, 60], 0);
        using var band = Hand.Pen(Color.white, 78);
        // The outline of this band runs 39 to each side of the wall. Stroked with dashes, it gives
        // broken lines beside the breakers; of the pen, only the width matters here.
        using var line = band.GetFillPath(wall);
        using var rough = Hand.Roughen(line, 40, 8, random.Next());
        using var breakers = Hand.Roughen(wall, 26, 7, random.Next());
        far.PathEffect = gaps;
        canvas.DrawPath(rough, far);
        canvas.DrawPath(breakers, foam);
    }

    /// <summary>Long waves with the light on their backs.</summary>
    private static void PaintSwell(SKCanvas canvas, SKRect area, GroundStyle style, Random random)
    {
        using var light = Hand.Pen(Color.Lerp(style.water, Color.white, 0.35f), 4.5f, 0.55f);
        using var shade = Hand.Pen(Color.Lerp(style.deepWater, Color.black, 0.2f), 6, 0.35f);
        for (var i = 0; i < area.Width * area.Height / 11000; i++)
        {
            var (x, y) = (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);
            var length = 24 + 52 * random.NextSingle();
            using var drawn = new SKPathBuilder();
            drawn.MoveTo(x, y);
            drawn.RQuadTo(length * 0.3f, -length / 6, length / 2, 0);
            // Both curves together span the length and end a twelfth of it higher: a wave of 48
            // ends 4 up.
            drawn.RQuadTo(length * 0.2f, length / 9, length / 2, -length / 12);
            using var wave = drawn.Detach();
            canvas.Translate(0, 5);
            canvas.DrawPath(wave, shade);
            // Without this step back, each wave would push all later ones down by 5.
            canvas.Translate(0, -5);
            canvas.DrawPath(wave, light);
        }
    }
}
