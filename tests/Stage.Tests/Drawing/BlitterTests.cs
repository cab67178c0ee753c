using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Tests.Drawing;

public sealed class BlitterTests : IDisposable
{
    private const int Side = 64, Frame = 8, Whole = Side + 2 * Frame;

    private readonly PictureFolder content = new();
    private readonly Picture ball;

    public BlitterTests() => ball = content.Add("ball", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 20">
          <ellipse cx="12" cy="10" rx="10" ry="8" fill="#e04020"/><ellipse cx="15" cy="8" rx="5" ry="4" fill="#40c0ff" fill-opacity="0.5"/>
        </svg>
        """);

    public void Dispose() => content.Dispose();

    private static Quad[] Scatter(int seed)
    {
        var chance = new System.Random(seed);
        float Between(float least, float most) => least + (most - least) * chance.NextSingle();
        return [.. Enumerable.Range(0, 12).Select(_ => new Quad
        {
            position = new(Between(-20, Side + 20), Between(-20, Side + 20)),
            scale = chance.Next(3) == 0 ? Vector2.one : new Vector2(Between(-2, 2), Between(0.3f, 2)),
            angle = chance.Next(2) == 0 ? 0 : Between(0, 360),
            color = new(Between(0.3f, 1), Between(0.3f, 1), 1, Between(0.2f, 1)),
        })];
    }

    /// <summary>The canvas of a bitmap doesn't reveal where its pixels are, so Skia draws everything there.</summary>
    [Fact]
    public void BlitterMatchesSkiaAndStaysWithinBounds()
    {
        using var drawn = new SKBitmap(new SKImageInfo(Whole, Whole));
        using var expected = new SKBitmap(new SKImageInfo(Side, Side));
        var inside = new SKImageInfo(Side, Side);
        using var surface = SKSurface.Create(inside, drawn.GetAddress(Frame, Frame), drawn.RowBytes);
        using var bitmapCanvas = new SKCanvas(expected);
        var painter = new Painter(content.pictures);
        for (var seed = 0; seed < 200; seed++)
        {
            var quads = Scatter(seed).Select(quad => quad with { picture = ball }).ToArray();
            drawn.Erase(SKColors.Lime);
            Draw(surface.Canvas);
            Draw(bitmapCanvas);
            var difference = 0;
            for (var y = 0; y < Whole; y++)
                for (var x = 0; x < Whole; x++)
                {
                    var (isInside, color) = (x is >= Frame and < Frame + Side && y is >= Frame and < Frame + Side, drawn.GetPixel(x, y));
                    if (!isInside) Assert.Equal(SKColors.Lime, color);
                    else difference += Difference(color, expected.GetPixel(x - Frame, y - Frame));
                }
            Assert.True(difference < 1.5 * Side * Side, $"{difference} in all, seed {seed}");

            void Draw(SKCanvas canvas)
            {
                canvas.Clear(SKColors.SandyBrown);
                painter.Begin(canvas, 1);
                painter.PushClip(new(5, 0, Side - 5, Side - 9));
                painter.Draw(quads);
                painter.PopClip();
                painter.End();
            }
        }
    }

    /// <summary>The source positions of such a picture don't fit into an <c>int</c>. Reading memory outside the picture can crash the game.</summary>
    [Fact]
    public void PictureThatHasAlmostVanishedIsInvisible()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        surface.Canvas.Clear(SKColors.SandyBrown);
        var painter = new Painter(content.pictures);
        painter.Begin(surface.Canvas, 1);
        for (var scale = 1e-4f; scale > 1e-7f; scale *= 0.97f)
            painter.Draw([.. Enumerable.Range(0, Side).Select(i => new Quad
            {
                picture = ball, position = new(i + 0.51f + 0.4f * i / Side, i + 0.5f), scale = scale * Vector2.one, angle = 180, color = Color.white,
            })]);
        painter.End();
        using var pixels = surface.PeekPixels();
        Assert.All(Enumerable.Range(0, Side), i => Assert.Equal(SKColors.SandyBrown, pixels.GetPixelColor(i, i)));
    }

    private static int Difference(SKColor one, SKColor other)
        => int.Abs(one.Red - other.Red) + int.Abs(one.Green - other.Green) + int.Abs(one.Blue - other.Blue);
}
