/*
 * Draws frames through an UpscaledCanvas onto a 100 x 60 surface in memory and reads the pixels
 * back. Begin gives a canvas whose size is reduced by the detail factor, End brings the frame to
 * the window, and Resume continues the last frame so that a part can be repainted alone.
 */
using SkiaSharp;

namespace Desktop.Tests;

public class UpscaledCanvasTests
{
    [Theory]
    [InlineData(1, 100)]
    [InlineData(0.5f, 50)]
    [InlineData(0.33f, 33)]
    public void ACoarseFrameHasFewerPixelsAndStillFillsTheWindow(float detail, int drawnWidth)
    {
        using var window = SKSurface.Create(new SKImageInfo(100, 60));
        using var upscaledCanvas = new UpscaledCanvas();
        // The second round uses the same object, so what it keeps from the first frame has to work
        // again.
        for (var frame = 0; frame < 2; frame++)
        {
            var canvas = upscaledCanvas.Begin(window.Canvas, 100, 60, detail);
            Assert.Equal(drawnWidth, canvas.DeviceClipBounds.Width);
            canvas.Clear(SKColors.Blue);
            // Starts in the middle, at 16.5 of 33 for a detail of 0.33, and is cut off at the
            // right edge.
            canvas.DrawRect(drawnWidth / 2f, 0, drawnWidth, 60, new SKPaint { Color = SKColors.Red });
            upscaledCanvas.End();
        }
        using var shown = SKBitmap.FromImage(window.Snapshot());
        Assert.Equal((SKColors.Blue, SKColors.Red), (shown.GetPixel(0, 0), shown.GetPixel(99, 59)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    [InlineData(0.7f)]
    public void PartialRedrawKeepsRestOfTheFrame(float detail)
    {
        using var window = SKSurface.Create(new SKImageInfo(100, 60));
        using var upscaledCanvas = new UpscaledCanvas();
        PaintWhole();
        if (detail == 1)
        {
            Assert.Null(upscaledCanvas.Resume(window.Canvas)); // the first frame isn't kept, because nothing has asked for that yet
            PaintWhole();
        }
        // In pixels of the coarse frame: 20 to 40 in the window become 10 to 20 at a detail of
        // 0.5.
        var part = SKRectI.Ceiling(new(20 * detail, 20 * detail, 40 * detail, 40 * detail));
        upscaledCanvas.Resume(window.Canvas)!.DrawRect(part, new SKPaint { Color = SKColors.Red });
        var changed = upscaledCanvas.End(part)!.Value;
        // The square is 20 pixels wide in the window, so this leaves room for a margin, but not
        // for the whole frame.
        Assert.True(changed is { Width: < 30, Height: < 30 }, $"{changed}");
        using var shown = SKBitmap.FromImage(window.Snapshot());
        Assert.Equal((SKColors.Blue, SKColors.Red, SKColors.Blue), (shown.GetPixel(10, 30), shown.GetPixel(30, 30), shown.GetPixel(50, 30)));

        void PaintWhole()
        {
            upscaledCanvas.Begin(window.Canvas, 100, 60, detail).Clear(SKColors.Blue);
            upscaledCanvas.End();
        }
    }
}
