using SkiaSharp;

namespace Desktop.Tests;

public class CoarseCanvasTests
{
    [Theory]
    [InlineData(1, 100)]
    [InlineData(0.5f, 50)]
    [InlineData(0.33f, 33)]
    public void ACoarseFrameHasFewerPixelsAndStillFillsTheWindow(float detail, int drawnWidth)
    {
        using var window = SKSurface.Create(new SKImageInfo(100, 60));
        using var coarse = new CoarseCanvas();
        for (var frame = 0; frame < 2; frame++)
        {
            var canvas = coarse.Begin(window.Canvas, 100, 60, detail);
            Assert.Equal(drawnWidth, canvas.DeviceClipBounds.Width);
            canvas.Clear(SKColors.Blue);
            canvas.DrawRect(drawnWidth / 2f, 0, drawnWidth, 60, new SKPaint { Color = SKColors.Red });
            coarse.End();
        }
        using var shown = SKBitmap.FromImage(window.Snapshot());
        Assert.Equal((SKColors.Blue, SKColors.Red), (shown.GetPixel(0, 0), shown.GetPixel(99, 59)));
    }
}
