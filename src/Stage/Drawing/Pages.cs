using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// The one owner of everything that is drawn beside the screen. It disposes of it on the drawing thread: the garbage
/// collector would do so on its own, where the graphics card must not be touched.
/// </summary>
internal sealed class Pages
{
    private readonly List<Page> pages = [];
    private GRRecordingContext? context;

    public int largestSide => context?.MaxRenderTargetSize ?? 8192;

    /// <summary>Keeps the pages where the screen is drawn. All are gone when that is another device than before.</summary>
    public void Follow(GRRecordingContext? context)
    {
        if (context == this.context) return;
        Clear();
        this.context = context;
    }

    /// <summary>An empty page.</summary>
    public Page Create(int width, int height)
    {
        pages.RemoveAll(page => page.isGone);
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var surface = context == null ? SKSurface.Create(info) : SKSurface.Create(context, true, info);
        if (surface == null) throw new InvalidOperationException($"No image of {width} x {height} pixels can be made");
        surface.Canvas.Clear();
        var page = new Page(surface, info.Size);
        pages.Add(page);
        return page;
    }

    public void Clear()
    {
        foreach (var page in pages) page.Dispose();
        pages.Clear();
    }
}
