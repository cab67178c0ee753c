using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;

namespace VL2.Views;

/// <summary>The land around a village, painted as that of battles is, but seen from lower: there is a sky above it.</summary>
/// <param name="level">Of the player: who has no house yet has no yard.</param>
/// <param name="clearing">Without trees; see <see cref="Countryside.clearing"/>.</param>
/// <param name="isPlain">Without all that takes its time.</param>
internal sealed record VillageGround(SeasonLand land, int level, (float from, float to) clearing, bool isPlain = false) : IDrawing
{
    private const float RoadWidth = 54, YardRadius = 105, LampReach = 150;

    /// <summary>When there is less light than this, lamps are lit.</summary>
    private const float Evening = 0.8f;

    /// <summary>How far that of a tree reaches beside one in a wood.</summary>
    private const float Shade = 0.45f;

    /// <summary>What lies across the view looks thinner than what leads into it.</summary>
    private const float Flatness = 0.62f;

    private static readonly Color sun = Color.Parse("#fff3d6"), dusk = Color.Parse("#2f4156"), lamp = Color.Parse("#ffd27a");

    private Color sky => land.sky;

    private GroundStyle style => land.country;

    /// <summary>In the light of the hour.</summary>
    private Color ground => style.ground * style.light;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var random = new Random(7);
        PaintSky(canvas, size);
        for (var i = 0; i < VillagePlan.distance.Length; i++) PaintDistance(canvas, size, VillagePlan.distance[i], 0.34f + 0.2f * i, random);
        foreach (var fold in VillagePlan.folds) PaintFold(canvas, size, fold);
    }

    private void PaintSky(SKCanvas canvas, Vector2 size)
    {
        using var shader = SKShader.CreateRadialGradient(new(size.x * 0.2f, 0), size.magnitude * 0.75f,
            [Brighten(sky, 0.75f).ToSkia(), Brighten(sky, 0.25f).ToSkia(), sky.ToSkia()], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.x, size.y * 0.4f, paint);
    }

    private void PaintDistance(SKCanvas canvas, Vector2 size, Vector2[] ridge, float nearness, Random random)
    {
        using var shape = Below(ridge, size);
        var top = shape.Bounds.Top;
        using var shader = SKShader.CreateLinearGradient(new(0, top), new(0, size.y * 0.34f),
            [Brighten(Color.Lerp(sky, ground, nearness), 0.1f).ToSkia(),
                Brighten(Color.Lerp(sky, ground, nearness - 0.1f), 0.3f).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
        PaintWoods(canvas, size, ridge, Color.Lerp(sky, style.mark * style.light, nearness + 0.12f), random);
    }

    /// <summary>From afar each is one dark patch with round crowns.</summary>
    private static void PaintWoods(SKCanvas canvas, Vector2 size, Vector2[] ridge, Color color, Random random)
    {
        using var line = SmoothLine.Through([.. ridge.Select(point => point * size)], closed: false);
        using var measure = new SKPathMeasure(line);
        using var fill = Hand.Fill(color);
        var unit = size.y / Countryside.UsualHeight;
        for (var at = 0f; at < measure.Length; at += 7 * unit)
            if (Noise.At(at / unit / 75, ridge[0].y * 90) > 0.57f && measure.GetPosition(at, out var place))
                canvas.DrawOval(place.X, place.Y + unit * random.Next(2, 9), unit * (6 + random.Next(4)), unit * (6 + random.Next(3)), fill);
    }

    private void PaintFold(SKCanvas canvas, Vector2 size, VillagePlan.Fold fold)
    {
        var zoom = fold.zoom * size.y / Countryside.UsualHeight;
        var land = size / zoom;
        using var shape = Below(fold.ridge, land);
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
        PaintSoftly(canvas, ridge, Brighten(ground, 0.6f), 34, 0.55f);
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
        PaintWays(canvas, land, fold, random);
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
        var haze = Brighten(sky, 0.35f);
        using var shader = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Top + area.Height * 0.25f),
            [haze.ToSkia(fold.haze), haze.ToSkia(fold.haze * 0.35f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
    }

    private void PaintWays(SKCanvas canvas, Vector2 land, VillagePlan.Fold fold, Random random)
    {
        var ways = Array.ConvertAll(fold.ways, way => SmoothLine.Through([.. way.Select(point => point * land)], closed: false));
        using var yards = new SKPathBuilder();
        foreach (var thing in fold.things)
            if (thing.isHouse && thing.IsThere(level, clearing))
                Hand.AddBlot(yards, (land * thing.place).ToSkia(), YardRadius * VillagePlan.FindScale(thing.y) / fold.zoom,
                    new Random(thing.level)); // a new house changes nothing elsewhere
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
            var width = RoadWidth / 2 * VillagePlan.FindScale(place.Y / height) / zoom;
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

    private static Color Brighten(Color color, float by) => Color.Lerp(color, sun, by);

    private static SKPath Below(Vector2[] ridge, Vector2 size)
    {
        using var line = SmoothLine.Through([.. ridge.Select(point => point * size)], closed: false);
        using var shape = new SKPathBuilder();
        shape.AddPath(line);
        shape.LineTo(size.x * 1.05f, size.y * 1.1f);
        shape.LineTo(size.x * -0.05f, size.y * 1.1f);
        shape.Close();
        return shape.Detach();
    }
}
