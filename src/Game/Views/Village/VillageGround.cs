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
    private const float LampReach = 150;

    /// <summary>When there is less light than this, lamps are lit.</summary>
    private const float Evening = 0.8f;

    /// <summary>How far that of a tree reaches beside one in a wood.</summary>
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
