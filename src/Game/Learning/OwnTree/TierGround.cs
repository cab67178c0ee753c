using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Learning;

/// <summary>
/// The land of one part of the tree: slopes that rise one behind the other. The highest ends where the land of the next part begins.
/// </summary>
/// <param name="near">The colour of the nearest slope.</param>
/// <param name="far">The colour of the farthest slope.</param>
/// <param name="behind">The colour of what is seen above the slopes.</param>
/// <param name="peaks">How steep the slopes are: 0 for soft hills, 1 for mountains.</param>
internal sealed record TierGround(Color near, Color far, Color behind, float peaks) : IDrawing
{
    private const int Slopes = 6, Step = 12;

    /// <summary>The distance from one slope to the next, and how far the highest peaks rise, as parts of the land's height.</summary>
    private const float Distance = 0.147f, Highest = 0.05f;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Clear(behind.ToSkia());
        for (var slope = 0; slope < Slopes; slope++) DrawSlope(canvas, size, slope);
    }

    private void DrawSlope(SKCanvas canvas, Vector2 size, int slope)
    {
        var color = Color.Lerp(far, near, slope / (Slopes - 1f));
        var top = size.y * (0.1f + Distance * slope);
        var foot = slope == Slopes - 1 ? size.y : top + size.y * (Distance + 2 * Highest); // the next one hides all below
        using var path = new SKPathBuilder();
        path.MoveTo(0, foot);
        for (var x = 0; x <= size.x + Step; x += Step) path.LineTo(x, top + FindRise(x / size.x, slope) * size.y);
        path.LineTo(size.x + Step, foot);
        path.Close();
        using var shape = path.Detach();
        using var shader = SKShader.CreateLinearGradient(new(0, top - 0.06f * size.y), new(0, top + 0.2f * size.y),
            [Color.Lerp(color, Color.white, 0.16f).ToSkia(), color.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>The height of a slope at a place. Hills swing, and mountains have corners.</summary>
    private float FindRise(float x, int slope)
    {
        var turn = x * (1.1f + 0.23f * slope) + slope * 0.37f;
        var swing = MathF.Sin(turn * MathF.Tau);
        var corner = 1 - 4 * MathF.Abs(turn * 1.7f - MathF.Floor(turn * 1.7f) - 0.5f);
        return float.Lerp(0.032f * swing, Highest * corner, peaks);
    }
}
