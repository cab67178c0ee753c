using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views;

/// <summary>Covers a landscape with the light of a late evening: a dark sky with stars, and the glow of the setting sun.</summary>
internal sealed class Dusk : Node
{
    private static readonly EveningAir air = new();
    private static readonly LastSun sun = new();

    public Dusk() => depth = float.NegativeInfinity; // in front of everything in the landscape

    protected override void Draw(Painter painter)
    {
        var land = new Rect(0, 0, parent!.size.x, parent.size.y);
        painter.Shade(air, land);
        painter.Draw(sun, land, Color.white);
    }

    private static SKColor[] Colors(params string[] names) => Array.ConvertAll(names, SKColor.Parse);

    /// <summary>The colours with which the evening tints the landscape, from top to bottom.</summary>
    private sealed record EveningAir : IDrawing
    {
        private static readonly SKColor[] colors = Colors("#38438f", "#7f6bb6", "#d98f86", "#86699a", "#4c4780");

        public float margin => 0;

        public void Draw(SKCanvas canvas, Vector2 size)
        {
            using var shader = SKShader.CreateLinearGradient(default, new(0, size.y), colors, [0, 0.26f, 0.5f, 0.7f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsDither = true, Shader = shader };
            canvas.DrawRect(0, 0, size.x, size.y, paint);
        }
    }

    private sealed record LastSun : IDrawing
    {
        /// <summary>
        /// The position of the sun, the reach of its light, and the height of the part of the sky with stars, relative to the size of the land.
        /// </summary>
        private const float X = 0.29f, Y = 0.5f, Reach = 0.44f, Night = 0.24f;

        private const int Stars = 34;

        private static readonly SKColor[] colors = Colors("#ffe7ae", "#e6ffc872", "#80ff9a4e", "#00ff7440");

        public float margin => 0;

        public void Draw(SKCanvas canvas, Vector2 size)
        {
            DrawStars(canvas, size);
            using var shader = SKShader.CreateRadialGradient(new(size.x * X, size.y * Y), size.x * Reach, colors, [0, 0.16f, 0.38f, 1],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsDither = true, Shader = shader };
            canvas.DrawRect(0, 0, size.x, size.y, paint);
        }

        /// <summary>Draws the stars. They are brighter higher up, and further away from the sun.</summary>
        private static void DrawStars(SKCanvas canvas, Vector2 size)
        {
            var random = new Random(4);
            using var paint = new SKPaint { IsAntialias = true };
            for (var i = 0; i < Stars; i++)
            {
                var (x, y) = (random.NextSingle(), random.NextSingle() * Night);
                paint.Color = SKColor.Parse("#fff6d8").WithAlpha((byte)(230 * float.Clamp(MathF.Abs(x - X) * 2, 0, 1) * (1 - y / Night)));
                canvas.DrawCircle(x * size.x, y * size.y, size.y / 720 * (1 + 1.4f * random.NextSingle()), paint);
            }
        }
    }
}
