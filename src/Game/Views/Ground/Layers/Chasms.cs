using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>Where the land breaks off: one looks down at the wall on the far side, until it is lost in mist.</summary>
internal static class Chasms
{
    private const float Depth = 130;

    private static readonly Color mist = Color.Parse("#cfdff0");
    private static readonly Color abyss = Color.Parse("#7f9cc4");

    public static void Paint(SKCanvas canvas, SKRect area, MapScenery scenery, Random random)
    {
        using var even = GroundFrame.Join(scenery.chasms, except: scenery.isles);
        using var hole = Hand.Roughen(even, 48, 8, random.Next());
        using var around = SKPath.ParseSvgPathData($"M{area.Left - 500} {area.Top - 500}H{area.Right + 500}V{area.Bottom + 500}H{area.Left - 500}Z");
        using var land = around.Op(hole, SKPathOp.Difference);
        using var wall = Hills.FindFootprint(land, Depth);
        wall.Op(hole, SKPathOp.Intersect, wall);
        canvas.Save();
        canvas.ClipPath(hole, antialias: true);
        if (scenery.sea) Surf.Paint(canvas, hole, wall, scenery.style, random);
        else canvas.DrawColor(abyss.ToSkia());
        Hills.PaintCliff(canvas, wall, land, Depth, scenery.style, random);
        if (!scenery.sea) PaintMist(canvas, hole, random);
        canvas.Restore();
        using var edge = Hand.Pen(Color.Parse("#3d2a1e"), 5, 0.7f);
        canvas.DrawPath(hole, edge);
        Hills.PaintRim(canvas, land, 0, scenery.style, random);
    }

    /// <summary>It rises along the wall, and clouds drift in it.</summary>
    private static void PaintMist(SKCanvas canvas, SKPath hole, Random random)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 26);
        using var veil = Hand.Fill(mist, 0.5f);
        veil.MaskFilter = blur;
        for (var part = 0.45f; part < 1.1f; part += 0.2f)
        {
            canvas.Save();
            canvas.Translate(0, Depth * part);
            canvas.DrawPath(hole, veil);
            canvas.Restore();
        }
        var bounds = hole.Bounds;
        for (var y = bounds.Top + Depth; y < bounds.Bottom; y += 46)
            for (var x = bounds.Left - random.Next(240); x < bounds.Right; x += 190 + random.Next(170))
                if (hole.Contains(x + 60, y - Depth * 0.6f)) PaintCloud(canvas, new(x, y), random);
    }

    /// <summary>Heaps of white with a flat foot in the shade.</summary>
    private static void PaintCloud(SKCanvas canvas, SKPoint place, Random random)
    {
        using var heaps = new SKPathBuilder();
        var count = random.Next(3, 6);
        for (var i = 0; i < count; i++)
        {
            var height = 18 + 20 * MathF.Sin((i + 0.5f) / count * MathF.PI) + random.Next(8);
            heaps.AddOval(SKRect.Create(place.X + i * 27, place.Y - height, 52 + random.Next(14), height * 1.5f));
        }
        using var cloud = heaps.Detach();
        using var light = SKShader.CreateLinearGradient(new(0, place.Y - 34), new(0, place.Y + 18),
            [SKColors.White.WithAlpha(0xe8), mist.ToSkia(0.7f), mist.ToSkia(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(cloud, paint);
    }
}
