using SkiaSharp;
using Stage.Drawing;

namespace Stage.Testing;

// What the person sees.
public sealed partial class Driver
{
    /// <summary>Draws the screen as it is now into a PNG file.</summary>
    public void Save(string file, Pictures pictures)
    {
        using var image = Draw(pictures);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <summary>The screen as it is now.</summary>
    public SKImage Draw(Pictures pictures)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)pixels.x, (int)pixels.y));
        surface.Canvas.Clear(SKColors.Black);
        var painter = new Painter(pictures);
        painter.Begin(surface.Canvas, stage.pixelScale);
        stage.Draw(painter);
        painter.End();
        return surface.Snapshot();
    }
}
