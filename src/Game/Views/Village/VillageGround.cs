using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;

namespace VL2.Views;

/// <summary>The land around a village, painted as that of battles is, but seen from lower: there is a sky above it.</summary>
/// <param name="level">The level of the player: without a house there is no yard yet.</param>
/// <param name="clearing">The part without trees, as <see cref="Countryside.clearing"/> says.</param>
/// <param name="isPlain">Whether all is left out that takes long to paint.</param>
internal sealed record VillageGround(SeasonLand land, int level, (float from, float to) clearing, bool isPlain = false) : IDrawing
{
    private const float LampReach = 150;

    /// <summary>The light below which lamps are lit.</summary>
    private const float Evening = 0.8f;

    /// <summary>The size of a tree's shade, as a part of that on the lands of battles.</summary>
    private const float Shade = 0.45f;

    private static readonly Color dusk = Color.Parse("#2f4156"), lamp = Color.Parse("#ffd27a");

    private Color sky => land.sky;

    private GroundStyle style => land.ground;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        VillageDistance.Paint(canvas, size, land);
        foreach (var fold in VillagePlan.folds) PaintFold(canvas, size, fold);
    }

    private void PaintFold(SKCanvas canvas, Vector2 size, VillagePlan.Fold fold)
    {
        var zoom = fold.zoom * size.y / Countryside.UsualHeight;
        var land = size / zoom;
        using var shape = VillageDistance.FindBelow(fold.ridge, land);
        canvas.Save();
        canvas.Scale(zoom);
        using var ridge = SmoothLine.Through([.. fold.ridge.Select(point => point * land)], closed: false);
        PaintShade(canvas, ridge);
        canvas.ClipPath(shape, antialias: true);
        var area = new SKRect(0, shape.Bounds.Top, land.x, land.y);
        if (isPlain) canvas.DrawColor(style.ground.ToSkia());
        else PaintGround(canvas, area, land, fold);
        if (style.light != Color.white) canvas.DrawColor(style.light.ToSkia(), SKBlendMode.Modulate);
        if (style.light.g < Evening) PaintLamps(canvas, land, fold);
        PaintHaze(canvas, area, fold);
        PaintSoftly(canvas, ridge, VillageDistance.Brighten(style.ground * style.light, 0.6f), 34, 0.55f);
        canvas.Restore();
    }

    /// <summary>Light falls out of the houses, and from what stands beside the way.</summary>
    private void PaintLamps(SKCanvas canvas, Vector2 land, VillagePlan.Fold fold)
    {
        using var shader = SKShader.CreateRadialGradient(default, 1, [lamp.ToSkia(0.75f), lamp.ToSkia(0.3f), lamp.ToSkia(0)], [0, 0.4f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        foreach (var thing in fold.things)
        {
            if (thing is { isHouse: false, isSeasonal: false } || !thing.IsThere(level, clearing)) continue;
            var (place, reach) = (land * thing.place, LampReach * VillagePlan.FindScale(thing.y) / fold.zoom);
            canvas.Save();
            canvas.Translate(place.x, place.y);
            canvas.Scale(reach, reach * GroundFrame.Tilt);
            canvas.DrawCircle(0, 0, 1, paint);
            canvas.Restore();
        }
    }

    private void PaintGround(SKCanvas canvas, SKRect area, Vector2 land, VillagePlan.Fold fold)
    {
        var random = new Random(fold.seed);
        Soil.Paint(canvas, area, style, random);
        foreach (var (kind, edge) in fold.patches)
        {
            Vector2[] points = [.. edge.Select(point => GroundFrame.ToWorld((point * land).ToSkia()))];
            Patches.Paint(canvas, new() { kind = kind, points = points }, style, random);
        }
        VillageWays.Paint(canvas, land, fold, fold.things.Where(thing => thing.isHouse && thing.IsThere(level, clearing)), style, random);
        SmallCanvas.Paint(canvas, area, SKBlendMode.Modulate, light =>
        {
            light.Clear(SKColors.White);
            Light.PaintShade(light, style, from thing in fold.things
                                           where thing.isTree && thing.IsThere(level, clearing)
                                           select ((land * thing.place).ToSkia(), Shade * VillagePlan.FindScale(thing.y) / fold.zoom));
        });
    }

    /// <summary>The land behind is lower there, and out of the sun.</summary>
    private void PaintShade(SKCanvas canvas, SKPath ridge) => PaintSoftly(canvas, ridge, Color.Lerp(style.mark, dusk, 0.5f), 76, 0.45f);

    /// <summary>Thin strokes over each other fade as a blur does, and take less time.</summary>
    private static void PaintSoftly(SKCanvas canvas, SKPath line, Color color, float width, float alpha)
    {
        const int Strokes = 12;
        for (var i = 1; i <= Strokes; i++)
        {
            using var pen = Hand.Pen(color, width * i / Strokes, 1 - MathF.Pow(1 - alpha, 1f / Strokes));
            canvas.DrawPath(line, pen);
        }
    }

    private void PaintHaze(SKCanvas canvas, SKRect area, VillagePlan.Fold fold)
    {
        if (fold.haze <= 0) return;
        var haze = VillageDistance.Brighten(sky, 0.35f);
        using var shader = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Top + area.Height * 0.25f),
            [haze.ToSkia(fold.haze), haze.ToSkia(fold.haze * 0.35f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
    }
}

/// <summary>What is trodden bare in a village: the ways over a fold of its land, and the yards of its houses.</summary>
internal static class VillageWays
{
    private const float Width = 54, YardRadius = 105;

    /// <summary>How flat ways look that lie across the view, beside those that lead into it.</summary>
    private const float Flatness = 0.62f;

    /// <param name="land">The size of all the land, in the units of the fold.</param>
    public static void Paint(SKCanvas canvas, Vector2 land, VillagePlan.Fold fold, IEnumerable<VillagePlan.Thing> houses, GroundStyle style,
        Random random)
    {
        var ways = Array.ConvertAll(fold.ways, way => SmoothLine.Through([.. way.Select(point => point * land)], closed: false));
        using var yards = new SKPathBuilder();
        foreach (var house in houses)
            Hand.AddBlot(yards, (land * house.place).ToSkia(), YardRadius * VillagePlan.FindScale(house.y) / fold.zoom,
                new Random(house.level)); // a new house changes nothing elsewhere
        using var together = yards.Detach();
        foreach (var way in ways)
        {
            using var trodden = Tread(way, land.y, fold.zoom);
            together.Op(trodden, SKPathOp.Union, together);
        }
        using var bare = Hand.Roughen(together, 34, 5, random.Next());
        Paths.Paint(canvas, bare, ways, style, random);
        foreach (var way in ways) way.Dispose();
    }

    /// <summary>Ways get wider as they come nearer.</summary>
    private static SKPath Tread(SKPath way, float height, float zoom)
    {
        const float Step = 14;
        using var measure = new SKPathMeasure(way);
        List<SKPoint> left = [], right = [];
        for (var at = 0f; at <= measure.Length; at += Step)
        {
            if (!measure.GetPositionAndTangent(at, out var place, out var along)) continue;
            var width = Width / 2 * VillagePlan.FindScale(place.Y / height) / zoom;
            var (x, y) = (-along.Y * width, along.X * width * Flatness);
            left.Add(new(place.X + x, place.Y + y));
            right.Add(new(place.X - x, place.Y - y));
        }
        right.Reverse();
        using var outline = new SKPathBuilder();
        outline.MoveTo(left[0]);
        foreach (var point in left.Concat(right)) outline.LineTo(point);
        outline.Close();
        using var drawn = outline.Detach();
        return drawn.Simplify();
    }
}

/// <summary>
/// Shows the ground of a village, which is painted beside the game. As long as that takes, one sees what lay there before, or the same land in plain
/// colours: nobody waits for grass to see the menu.
/// </summary>
internal sealed class GroundAhead
{
    private (VillageGround ground, Vector2 size) wanted, shown;
    private Task painting = Task.CompletedTask;

    public void Draw(Painter painter, VillageGround ground, Vector2 size)
    {
        // one after the other: somebody who pulls at the window's edge wants a new size in each frame
        if ((ground, size) != wanted && painting.IsCompleted) Order(painter.pictures, ground, size);
        if (painting.IsCompleted) shown = wanted; // if that has failed, it fails again where it is seen
        else Application.Wake();
        painter.Draw(shown.size == size ? shown.ground : ground with { isPlain = true }, new(0, 0, size.x, size.y), Color.white);
    }

    private void Order(Pictures pictures, VillageGround ground, Vector2 size)
    {
        wanted = (ground, size);
        painting = !Frame.IsLive || pictures.Has(ground, size) ? Task.CompletedTask
            : LandPainter.OrderAtOnce(() => pictures.Prepare(ground, size, zoom: 1));
    }
}
