using System.Runtime.InteropServices;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// Prints in other scales and colours. Without a graphics card pixels are copied many times faster than they are changed, so whatever is
/// shown steadily in the same way gets a copy that is right as it is.
/// </summary>
internal sealed class Copies(Pages pages)
{
    private const int Most = 4096;

    private readonly FrameBudget budget = new(pages, 16);
    private readonly Dictionary<(Print print, float scale, SKColor tint), Wish> wishes = [];

    private record struct Wish(int frame, Print? copy);

    /// <summary>None for what was shown in another way in the last frame: it may well change again in the next.</summary>
    public Print? Find(Print print, float scale, SKColor tint)
    {
        if (wishes.Count > Most) Forget();
        ref var wish = ref CollectionsMarshal.GetValueRefOrAddDefault(wishes, (print, scale, tint), out _);
        if (wish.copy is not { page.isGone: false })
            wish.copy = wish.frame == pages.frame - 1 && budget.TrySpend() ? Create(print, scale, tint) : null;
        wish.frame = pages.frame;
        return wish.copy;
    }

    private void Forget()
    {
        foreach (var (way, wish) in wishes)
            if (wish.frame < pages.frame - 1) wishes.Remove(way);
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
