using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// Prints in other scales and colours. Without a graphics card pixels are copied many times faster than they are changed, so whatever is
/// shown steadily in the same way gets a copy that is right as it is.
/// </summary>
internal sealed class Copies(Pages pages)
{
    private readonly FrameBudget budget = new(pages, 16);
    private readonly RecentCache<Way, Print> copies = new(4096, onForgotten: copy => copy.page.Dispose());

    /// <summary>In which ways something without a copy is shown in this frame, and was in the last.</summary>
    private HashSet<Way> wanted = [], wantedBefore = [];
    private int frame;

    private readonly record struct Way(Print print, float scale, SKColor tint);

    /// <summary>None for what was shown in another way in the last frame: it may well change again in the next.</summary>
    public Print? Find(Print print, float scale, SKColor tint)
    {
        var way = new Way(print, scale, tint);
        if (copies.TryGet(way, out var copy) && !copy.page.isGone) return copy;
        if (frame != pages.frame) BeginFrame();
        wanted.Add(way);
        if (!wantedBefore.Contains(way) || !budget.TrySpend()) return null;
        copy = Create(print, scale, tint);
        copies.Add(way, copy);
        return copy;
    }

    private void BeginFrame()
    {
        (wanted, wantedBefore) = (wantedBefore, wanted);
        wanted.Clear();
        if (frame != pages.frame - 1) wantedBefore.Clear();
        frame = pages.frame;
    }

    private Print Create(Print print, float scale, SKColor tint)
    {
        var (width, height) = (print.area.Width * scale, print.area.Height * scale);
        var page = pages.Create((int)MathF.Ceiling(width), (int)MathF.Ceiling(height));
        var canvas = page.Open();
        canvas.DrawImage(print.page.Show(), print.area, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        if (tint != SKColors.White) canvas.DrawColor(tint, SKBlendMode.Modulate); // as a part of the first step it takes twice as long
        return new(page, print.scale * scale, SKRect.Create(page.size), new(print.middle.X * scale, print.middle.Y * scale));
    }
}
