using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views;

/// <summary>Lies over a land after a long day: above it is night already, and the last sun shines low behind whoever stands there.</summary>
internal sealed class Dusk : Node
{
    private static readonly Light shade = new(), glow = new(isSun: true);

    protected override void Draw(Painter painter)
    {
        var land = new Rect(0, 0, parent!.size.x, parent.size.y);
        painter.Shade(shade, land);
        painter.Draw(glow, land, Color.white);
    }

    private sealed record Light(bool isSun = false) : IDrawing
    {
        /// <summary>Parts of the land: the sun is about to set there.</summary>
        private const float SunX = 0.29f, SunY = 0.52f;

        private static readonly SKColor[] air = [SKColor.Parse("#3f4a9c"), SKColor.Parse("#8a6fb4"), SKColor.Parse("#e0907c"), SKColor.Parse("#7d6494"), SKColor.Parse("#4a4478")];

        public float margin => 0;

        public void Draw(SKCanvas canvas, Vector2 size)
        {
            using var paint = new SKPaint { IsDither = true };
            using var shader = isSun
                ? SKShader.CreateRadialGradient(new(size.x * SunX, size.y * SunY), size.x * 0.42f,
                    [SKColor.Parse("#ffd98a"), SKColor.Parse("#b3ff9c4a"), SKColor.Parse("#00ff7a3c")], [0, 0.3f, 1], SKShaderTileMode.Clamp)
                : SKShader.CreateLinearGradient(default, new(0, size.y), air, [0, 0.3f, 0.5f, 0.68f, 1], SKShaderTileMode.Clamp);
            paint.Shader = shader;
            canvas.DrawRect(0, 0, size.x, size.y, paint);
        }
    }
}
