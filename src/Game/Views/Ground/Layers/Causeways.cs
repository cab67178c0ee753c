using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>Logs laid side by side on the dams across the water, so that armies keep dry feet.</summary>
internal static class Causeways
{
    private const float LogWidth = 19;

    /// <summary>Of the width of the dam.</summary>
    private const float LogLength = 0.42f;

    private static readonly SKColor line = new(0x5b, 0x3a, 0x25);
    private static readonly SKColor[] woods = [new(0xb0, 0x80, 0x52), new(0xa2, 0x72, 0x47), new(0xbb, 0x8d, 0x5e)];

    public static void Paint(SKCanvas canvas, MapScenery.Shape causeway, Random random)
    {
        using var way = GroundFrame.Smooth(causeway.points, closed: false);
        using var measure = new SKPathMeasure(way);
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        for (var at = LogWidth / 2; at < measure.Length; at += LogWidth)
        {
            if (!measure.GetPositionAndTangent(at, out var middle, out var along)) continue;
            var half = causeway.width * LogLength / 2 + random.Next(-7, 8);
            var from = new SKPoint(middle.X - along.Y * half, middle.Y + along.X * half);
            var to = new SKPoint(middle.X + along.Y * half, middle.Y - along.X * half);
            Draw(line, LogWidth + 5, 0);
            Draw(woods[random.Next(woods.Length)], LogWidth - 3, 0);
            Draw(new(0xff, 0xe6, 0xbe, 0x60), 4, -4);

            void Draw(SKColor color, float width, float higher)
            {
                (pen.Color, pen.StrokeWidth) = (color, width);
                canvas.DrawLine(from.X, from.Y + higher, to.X, to.Y + higher, pen);
            }
        }
    }
}
