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

/// <summary>
/// The land of one part of the tree: slopes that rise one behind the other, painted as the land of maps is. The highest ends where the land of the
/// next part begins.
/// </summary>
/// <param name="near">The colour of the nearest slope.</param>
/// <param name="far">The colour of the farthest slope.</param>
/// <param name="behind">The colour of what is seen above the slopes.</param>
/// <param name="isPlain">Whether the slopes have only their colours, which takes no time.</param>
internal sealed record TierGround(Color near, Color far, Color behind, TierShape shape, GroundStyle.Marks marks, bool isPlain = false) : IGround
{
    private const int Slopes = 6, Step = 6;

    /// <summary>The distance from one slope to the next, and how far the highest peaks rise, as parts of the land's height.</summary>
    private const float Distance = 0.147f, Highest = 0.05f;

    /// <summary>The height of the land in units of the maps, whose brushes paint it.</summary>
    private const float Height = 1150;

    /// <summary>Turns a colour into that of the same land in the shade.</summary>
    private static readonly Color shade = Color.Parse("#8b9ab8");

    /// <summary>The corners of that side of a mountain which lies in the shade, from its peak on.</summary>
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
        var foot = slope == Slopes - 1 ? Height : top + Height * (Distance + 2 * Highest); // the next one hides all below
        var ridge = new SKRect(0, top - 0.1f * Height, width, top + 0.12f * Height);
        using var land = FindSlope(width, slope, top, foot);
        if (isPlain)
        {
            using var plainly = Hand.Fill(color);
            canvas.DrawPath(land, plainly);
            return;
        }
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 13);
        using var shadow = Hand.Pen(color * shade, 46, 0.5f);
        using var light = Hand.Pen(Color.Lerp(color, Color.white, 0.5f), 34, 0.75f);
        using var rim = Hand.Pen(Color.Lerp(color, Color.white, 0.6f), 5, 0.55f);
        shadow.MaskFilter = light.MaskFilter = blur;
        SmallCanvas.Paint(canvas, ridge, SKBlendMode.SrcOver, soft => soft.DrawPath(land, shadow));
        canvas.Save();
        canvas.ClipPath(land, antialias: true);
        Soil.Paint(canvas, new(0, top - 2 * Highest * Height, width, foot), FindStyle(color), random);
        if (shape == TierShape.Peaks) PaintFaces(canvas, width, slope, top, color);
        SmallCanvas.Paint(canvas, ridge, SKBlendMode.SrcOver, soft => soft.DrawPath(land, light));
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

    /// <summary>The lower end is as even as the sky of the part below, so that nobody sees where one ends and the other begins.</summary>
    private void PaintFoot(SKCanvas canvas)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, Height * 0.93f), new(0, Height), [near.ToSkia(0), near.ToSkia()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }

    private SKPath FindSlope(float width, int slope, float top, float foot)
    {
        using var drawn = new SKPathBuilder();
        drawn.MoveTo(-Height, foot + Height); // its sides and its foot lie far outside, where no light falls on them
        drawn.LineTo(-Height, top);
        for (var x = 0f; x <= width + Step; x += Step) drawn.LineTo(x, top + FindRise(x / width, slope) * Height);
        drawn.LineTo(width + Height, top);
        drawn.LineTo(width + Height, foot + Height);
        drawn.Close();
        return drawn.Detach();
    }

    /// <summary>The sides of mountains that are turned away from the light.</summary>
    private void PaintFaces(SKCanvas canvas, float width, int slope, float top, Color color)
    {
        using var fill = Hand.Fill(color * shade, 0.4f);
        using var drawn = new SKPathBuilder();
        for (var peak = MathF.Ceiling(FindTurn(0, slope)); peak <= FindTurn(1, slope) + 1; peak++)
        {
            var x = (peak - FindTurn(0, slope)) / (FindTurn(1, slope) - FindTurn(0, slope)) * width;
            var y = top - Highest * Height;
            drawn.MoveTo(x, y - 20);
            foreach (var (aside, down) in face) drawn.LineTo(x + aside, y + down);
            drawn.Close();
        }
        using var faces = drawn.Detach();
        canvas.DrawPath(faces, fill);
    }

    /// <summary>The height of a slope at a place, from its middle down. Hills swing, mountains have corners, and clouds are heaps.</summary>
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

    /// <summary>How many hills or peaks there are up to a place.</summary>
    private float FindTurn(float x, int slope) => (x * (1.1f + 0.23f * slope) + slope * 0.37f) * (shape == TierShape.Peaks ? 1.7f : 1);
}
