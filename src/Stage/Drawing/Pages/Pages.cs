using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// The one owner of everything that is drawn beside the screen. It disposes of it on the drawing thread: the garbage collector would do so on its
/// own, where the graphics card must not be touched.
/// </summary>
internal sealed class Pages
{
    private const long MostBytes = 256 << 20;

    private readonly List<Page> pages = [];
    private GRRecordingContext? context;

    /// <summary>Counts the frames, to tell what was shown lately.</summary>
    public int frame { get; private set; }

    /// <summary>No graphics card helps: the processor copies every pixel.</summary>
    public bool areInMemory => context == null;

    public int largestSide => context?.MaxRenderTargetSize ?? 8192;

    public long bytes => pages.Sum(page => (long)page.bytes);

    /// <summary>
    /// Starts a frame on the device given. On another device than before all pages are gone; else only those not shown lately, when there are too
    /// many.
    /// </summary>
    public void BeginFrame(GRRecordingContext? context)
    {
        frame++;
        if (context != this.context) Clear();
        this.context = context;
        var bytes = 0L;
        foreach (var page in pages) bytes += page.bytes;
        if (bytes <= MostBytes) return;
        foreach (var page in pages)
            if (page.lastShown < frame - 2 && !page.isKept) page.Dispose();
        pages.RemoveAll(page => page.isGone);
    }

    /// <summary>An empty page. One that is to be kept goes only with its device.</summary>
    public Page Create(int width, int height, bool isKept = false)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var surface = context == null ? SKSurface.Create(info) : SKSurface.Create(context, false, info);
        if (surface == null) throw new InvalidOperationException($"No image of {width} x {height} pixels can be made");
        surface.Canvas.Clear();
        return Add(new(this, surface, info.Size, isKept));
    }

    /// <summary>A page with all of a sketch. Where no graphics card has to take it over, it is the sketch itself, and nothing is copied.</summary>
    public Page Create(Sketch sketch)
    {
        if (areInMemory) return Add(new(this, sketch.Release(), sketch.area.Size, isKept: false));
        var page = Create(sketch.area.Width, sketch.area.Height);
        page.Put(sketch, sketch.area, default);
        return page;
    }

    private Page Add(Page page)
    {
        pages.RemoveAll(other => other.isGone);
        pages.Add(page);
        return page;
    }

    public void Clear()
    {
        foreach (var page in pages) page.Dispose();
        pages.Clear();
    }
}
