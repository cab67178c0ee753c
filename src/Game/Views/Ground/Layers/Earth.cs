using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>The solid earth between the halls of an underground map, seen from above as if the roof were removed.</summary>
internal static class Earth
{
    private const float Height = 78;

    /// <summary>An area that is wider than any map.</summary>
    private static readonly SKRect everywhere = SKRect.Create(-6000, -3000, 12000, 6000);

    /// <summary>The area of the earth without the halls.</summary>
    private static SKPath FindSolid(MapScenery scenery)
    {
        using var even = GroundCoordinates.Join(scenery.halls);
        using var dug = HandDrawing.Roughen(even, 44, 9, scenery.seed);
        using var all = new SKPathBuilder();
        all.AddRect(everywhere);
        using var solid = all.Detach();
        return solid.Op(dug, SKPathOp.Difference);
    }

    /// <summary>The area of the solid earth, including the walls at the far sides of the halls.</summary>
    public static SKPath FindFootprint(MapScenery scenery)
    {
        using var solid = FindSolid(scenery);
        return Hills.FindFootprint(solid, Height);
    }

    public static void Paint(SKCanvas canvas, SKRect area, MapScenery scenery, Random random)
    {
        using var solid = FindSolid(scenery);
        using var wall = Hills.FindFootprint(solid, Height);
        using var shown = new SKPathBuilder();
        shown.AddRect(area);
        using var land = shown.Detach();
        wall.Op(solid, SKPathOp.Difference, wall);
        solid.Op(land, SKPathOp.Intersect, solid);
        PaintShade(canvas, wall);
        Hills.PaintCliff(canvas, wall, solid, Height, scenery.style, random);
        using var top = HandDrawing.Fill(Color.Lerp(scenery.style.rock, Color.black, 0.52f));
        canvas.DrawPath(solid, top);
        canvas.Save();
        canvas.ClipPath(solid, antialias: true);
        PaintStones(canvas, area, scenery.style, random);
        canvas.Restore();
        using var rim = HandDrawing.Pen(Color.Lerp(scenery.style.rock, Color.white, 0.12f), 9);
        using var line = HandDrawing.Pen(Color.Parse("#3d2a1e"), 4, 0.8f);
        canvas.DrawPath(solid, rim);
        canvas.DrawPath(solid, line);
    }

    /// <summary>Paints a shadow on the floor below the walls.</summary>
    private static void PaintShade(SKCanvas canvas, SKPath wall)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 20);
        using var shade = HandDrawing.Pen(Color.black, 44, 0.35f);
        shade.MaskFilter = blur;
        canvas.DrawPath(wall, shade);
    }

    /// <summary>Paints pebbles on the cut surface of the earth.</summary>
    private static void PaintStones(SKCanvas canvas, SKRect area, GroundStyle style, Random random)
    {
        using var light = HandDrawing.Fill(Color.Lerp(style.rock, Color.black, 0.3f));
        using var dark = HandDrawing.Fill(Color.Lerp(style.rock, Color.black, 0.68f));
        for (var i = 0; i < area.Width * area.Height / 5200; i++)
        {
            var (x, y) = (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);
            var size = 4 + 15 * random.NextSingle() * random.NextSingle();
            canvas.DrawOval(x + 2, y + 4, size * 1.3f, size * 0.8f, dark);
            canvas.DrawOval(x, y, size * 1.3f, size * 0.8f, light);
        }
    }
}
