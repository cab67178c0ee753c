using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// Prints in other scales and colours. Without a graphics card pixels are copied many times faster than they are changed, so whatever is shown
/// steadily in the same way gets a copy that is right as it is.
/// </summary>
internal sealed class Copies(Pages pages)
{
    /// <summary>The most pixels of a copy. The largest screens have half of them, and a copy of something larger could take all memory.</summary>
    private const float LargestCopy = 16_000_000;

    private readonly FrameBudget budget = new(pages, 16);
    private readonly RecentCache<Way, Print> copies = new(4096, onForgotten: copy => copy.page.Dispose());

    /// <summary>
    /// In which ways something without a copy is shown in this frame, and was in the last. Their scales are exact: among hundreds of particles that
    /// grow there are always some that come near to the last size of another.
    /// </summary>
    private HashSet<Way> wanted = [], wantedBefore = [];
    private int frame;

    private readonly record struct Way(Print print, float scale, SKColor tint);

    /// <summary>
    /// Finds or makes the copy of a print in this scale and colour. There is none for what was shown in another way in the last frame, since it may
    /// well change again in the next, nor for what is too small to be seen, or far larger than the screen.
    /// </summary>
    public Print? Find(Print print, float scale, SKColor tint)
    {
        var (shown, way) = (new Way(print, scale, tint), new Way(print, Round(scale), tint));
        if (way.scale == 0 || print.area.Width * way.scale * print.area.Height * way.scale > LargestCopy) return null;
        if (copies.TryGet(way, out var copy) && !copy.page.isGone) return copy;
        if (frame != pages.frame) BeginFrame();
        wanted.Add(shown);
        if (!wantedBefore.Contains(shown) || !budget.TrySpend()) return null;
        using var sketch = Draw(print.page.Show(), print.area, scale, tint);
        return Add(way, sketch);
    }

    /// <summary>Takes over a copy that was drawn ahead.</summary>
    public void Add(Print print, float scale, SKColor tint, Sketch sketch) => Add(new(print, Round(scale), tint), sketch);

    /// <summary>Draws a copy ahead. Any thread may do so.</summary>
    public static Sketch Draw(SKImage image, SKRect area, float scale, SKColor tint)
    {
        scale = Round(scale);
        var (width, height) = (area.Width * scale, area.Height * scale);
        var sketch = new Sketch((int)MathF.Ceiling(width), (int)MathF.Ceiling(height));
        sketch.canvas.DrawImage(image, area, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        if (tint != SKColors.White) sketch.canvas.DrawColor(tint, SKBlendMode.Modulate); // as a part of the first step it takes twice as long
        return sketch;
    }

    private Print Add(Way way, Sketch sketch)
    {
        var (print, scale, page) = (way.print, way.scale, pages.Create(sketch));
        var copy = new Print(page, print.scale * scale, SKRect.Create(page.size), new(print.middle.X * scale, print.middle.Y * scale));
        copies.Add(way, copy);
        return copy;
    }

    /// <summary>Rounds a scale, so that what was drawn ahead is also found by whoever arrives at its scale by another sum.</summary>
    private static float Round(float scale) => MathF.Round(scale, 4);

    private void BeginFrame()
    {
        (wanted, wantedBefore) = (wantedBefore, wanted);
        wanted.Clear();
        if (frame != pages.frame - 1) wantedBefore.Clear();
        frame = pages.frame;
    }
}
