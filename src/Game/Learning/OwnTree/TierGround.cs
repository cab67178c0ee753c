using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;

namespace VL2.Learning;

internal enum TierShape
{
    Hills,
    Peaks,
    Clouds,
}

/// <summary>The landscape of a tier: several slopes, one behind the other, painted in the style of the maps.</summary>
/// <param name="near">The colour of the nearest slope.</param>
/// <param name="far">The colour of the farthest slope.</param>
/// <param name="behind">The colour above the slopes.</param>
/// <param name="isPlain">Whether to paint only the slopes' plain colours, which is fast.</param>
internal sealed record TierGround(Color near, Color far, Color behind, TierShape shape, GroundStyle.Marks marks, bool isPlain = false) : IGround
{
    private const int Slopes = 6, Step = 6;

    /// <summary>The distance between two slopes and the height of the highest peaks, as shares of the landscape's height.</summary>
    private const float Distance = 0.147f, Highest = 0.05f;

    /// <summary>The height of the landscape in map units. The brushes, which also paint the maps, use these units.</summary>
    private const float Height = 1150;

    /// <summary>The factor that turns a colour into its shaded version.</summary>
    private static readonly Color shade = Color.Parse("#8b9ab8");

    /// <summary>The corners of a mountain's shaded side, relative to its peak.</summary>
    private static readonly (float aside, float down)[] face = [(-14, 46), (16, 74), (-4, 118), (30, 150), (22, 210), (150, 240), (170, 120)];

    public float margin => 0;

    public IGround plain => this with { isPlain = true };

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Clear(behind.ToSkia());
        canvas.Scale(size.y / Height);
        var random = new Random(3);
        for (var slope = 0; slope < Slopes; slope++) PaintSlope(canvas, size.x / size.y * Height, slope, random);
        PaintFoot(canvas);
    }

    private void PaintSlope(SKCanvas canvas, float width, int slope, Random random)
    {
        var color = Color.Lerp(far, near, slope / (Slopes - 1f));
        var top = Height * (0.1f + Distance * slope);
        var foot = slope == Slopes - 1 ? Height : top + Height * (Distance + 2 * Highest); // the next slope covers everything below
        var ridge = new SKRect(0, top - 0.1f * Height, width, top + 0.12f * Height);
        using var land = FindSlope(width, slope, top, foot);
        if (isPlain)
        {
            using var plainly = HandDrawing.Fill(color);
            canvas.DrawPath(land, plainly);
            return;
        }
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 13);
        using var shadow = HandDrawing.Pen(color * shade, 46, 0.5f);
        using var light = HandDrawing.Pen(Color.Lerp(color, Color.white, 0.5f), 34, 0.75f);
        using var rim = HandDrawing.Pen(Color.Lerp(color, Color.white, 0.6f), 5, 0.55f);
        shadow.MaskFilter = light.MaskFilter = blur;
        SoftShapePainter.Paint(canvas, ridge, SKBlendMode.SrcOver, soft => soft.DrawPath(land, shadow));
        canvas.Save();
        canvas.ClipPath(land, antialias: true);
        Soil.Paint(canvas, new(0, top - 2 * Highest * Height, width, foot), FindStyle(color), random);
        if (shape == TierShape.Peaks) PaintFaces(canvas, width, slope, top, color);
        SoftShapePainter.Paint(canvas, ridge, SKBlendMode.SrcOver, soft => soft.DrawPath(land, light));
        canvas.DrawPath(land, rim);
        canvas.Restore();
    }

    private GroundStyle FindStyle(Color color) => new()
    {
        ground = color,
        tones = [Color.Lerp(color, Color.white, 0.26f), Color.Lerp(color, color * shade, 0.6f), Color.Lerp(color, Color.white, 0.12f), color * shade],
        marks = marks,
        mark = shape == TierShape.Clouds ? Color.Lerp(color, Color.white, 0.5f) : color * shade * shade,
    };

    /// <summary>Fades the lower end to the colour at the top of the tier below, so that there is no visible border.</summary>
    private void PaintFoot(SKCanvas canvas)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, Height * 0.93f), new(0, Height), [near.ToSkia(0), near.ToSkia()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }

    private SKPath FindSlope(float width, int slope, float top, float foot)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(-Height, foot + Height); // all edges except the upper one are far outside the picture, so that no light is painted along them
        path.LineTo(-Height, top);
        for (var x = 0f; x <= width + Step; x += Step) path.LineTo(x, top + FindRise(x / width, slope) * Height);
        path.LineTo(width + Height, top);
        path.LineTo(width + Height, foot + Height);
        path.Close();
        return path.Detach();
    }

    /// <summary>Paints the shaded sides of mountains.</summary>
    private void PaintFaces(SKCanvas canvas, float width, int slope, float top, Color color)
    {
        using var fill = HandDrawing.Fill(color * shade, 0.4f);
        using var path = new SKPathBuilder();
        for (var peak = MathF.Ceiling(FindTurn(0, slope)); peak <= FindTurn(1, slope) + 1; peak++)
        {
            var x = (peak - FindTurn(0, slope)) / (FindTurn(1, slope) - FindTurn(0, slope)) * width;
            var y = top - Highest * Height;
            path.MoveTo(x, y - 20);
            foreach (var (aside, down) in face) path.LineTo(x + aside, y + down);
            path.Close();
        }
        using var faces = path.Detach();
        canvas.DrawPath(faces, fill);
    }

    /// <summary>Returns how much lower than usual the edge of a slope is at a position, as a share of the landscape's height.</summary>
    private float FindRise(float x, int slope)
    {
        var turn = FindTurn(x, slope);
        var rough = (Noise.At(x * 40, slope * 9) - 0.5f) * 0.012f;
        return shape switch
        {
            TierShape.Peaks => Highest * (4 * MathF.Abs(turn - MathF.Round(turn)) - 1) + rough,
            TierShape.Clouds => 0.03f - 0.034f * MathF.Abs(MathF.Sin(turn * 7)) - 0.026f * MathF.Abs(MathF.Sin(turn * 3.1f + 1)),
            _ => 0.032f * MathF.Sin(turn * MathF.Tau) + rough / 2,
        };
    }

    /// <summary>Returns a number that grows by 1 from each hill or peak of a slope to the next.</summary>
    private float FindTurn(float x, int slope) => (x * (1.1f + 0.23f * slope) + slope * 0.37f) * (shape == TierShape.Peaks ? 1.7f : 1);
}
