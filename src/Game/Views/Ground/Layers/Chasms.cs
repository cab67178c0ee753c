using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>Chasms, whose far wall is visible down to the mist or the sea.</summary>
internal static class Chasms
{
    private const float Depth = 130;

    private static readonly Color mist = Color.Parse("#cfdff0");
    private static readonly Color abyss = Color.Parse("#7f9cc4");

    public static void Paint(SKCanvas canvas, SKRect area, MapScenery scenery, Random random)
    {
        using var even = GroundCoordinates.Join(scenery.chasms, except: scenery.isles);
        using var hole = HandDrawing.Roughen(even, 48, 8, random.Next());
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
        using var edge = HandDrawing.Pen(Color.Parse("#3d2a1e"), 5, 0.7f);
        canvas.DrawPath(hole, edge);
        Hills.PaintRim(canvas, land, 0, scenery.style, random);
    }

    /// <summary>Paints the mist and the clouds in the chasms.</summary>
    private static void PaintMist(SKCanvas canvas, SKPath hole, Random random)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 26);
        using var veil = HandDrawing.Fill(mist, 0.5f);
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

    /// <summary>Paints a white cloud that fades towards its base.</summary>
    private static void PaintCloud(SKCanvas canvas, SKPoint position, Random random)
    {
        using var heaps = new SKPathBuilder();
        var count = random.Next(3, 6);
        for (var i = 0; i < count; i++)
        {
            var height = 18 + 20 * MathF.Sin((i + 0.5f) / count * MathF.PI) + random.Next(8);
            heaps.AddOval(SKRect.Create(position.X + i * 27, position.Y - height, 52 + random.Next(14), height * 1.5f));
        }
        using var cloud = heaps.Detach();
        using var light = SKShader.CreateLinearGradient(new(0, position.Y - 34), new(0, position.Y + 18),
            [SKColors.White.WithAlpha(0xe8), mist.ToSkia(0.7f), mist.ToSkia(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(cloud, paint);
    }
}

/// <summary>The sea far below a cliff: deep, and white where it breaks on the rocks.</summary>
internal static class Surf
{
    /// <param name="hole">The area of the chasms, which contains the wall and the sea.</param>
    public static void Paint(SKCanvas canvas, SKPath hole, SKPath wall, GroundStyle style, Random random)
    {
        canvas.DrawColor(style.deepWater.ToSkia());
        SoftShapePainter.Paint(canvas, hole.Bounds, SKBlendMode.SrcOver, soft =>
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 30);
            using var shallow = HandDrawing.Pen(style.water, 130, 0.9f);
            shallow.MaskFilter = blur;
            soft.DrawPath(wall, shallow);
        });
        PaintSwell(canvas, hole.Bounds, style, random);
        using var far = HandDrawing.Pen(Color.Lerp(style.water, Color.white, 0.5f), 5, 0.7f);
        using var foam = HandDrawing.Pen(Color.white, 22, 0.9f);
        using var gaps = SKPathEffect.CreateDash([120, 40, 60, 90, 200, 60], 0);
        using var band = HandDrawing.Pen(Color.white, 78);
        using var line = band.GetFillPath(wall);
        using var rough = HandDrawing.Roughen(line, 40, 8, random.Next());
        using var breakers = HandDrawing.Roughen(wall, 26, 7, random.Next());
        far.PathEffect = gaps;
        canvas.DrawPath(rough, far);
        canvas.DrawPath(breakers, foam);
    }

    /// <summary>Paints small waves, each with a highlight and a shadow.</summary>
    private static void PaintSwell(SKCanvas canvas, SKRect area, GroundStyle style, Random random)
    {
        using var light = HandDrawing.Pen(Color.Lerp(style.water, Color.white, 0.35f), 4.5f, 0.55f);
        using var shade = HandDrawing.Pen(Color.Lerp(style.deepWater, Color.black, 0.2f), 6, 0.35f);
        for (var i = 0; i < area.Width * area.Height / 11000; i++)
        {
            var (x, y) = (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);
            var length = 24 + 52 * random.NextSingle();
            using var path = new SKPathBuilder();
            path.MoveTo(x, y);
            path.RQuadTo(length * 0.3f, -length / 6, length / 2, 0);
            path.RQuadTo(length * 0.2f, length / 9, length / 2, -length / 12);
            using var wave = path.Detach();
            canvas.Translate(0, 5);
            canvas.DrawPath(wave, shade);
            canvas.Translate(0, -5);
            canvas.DrawPath(wave, light);
        }
    }
}
