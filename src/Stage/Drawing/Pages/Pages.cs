using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// The one owner of everything that is drawn beside the screen. It disposes of it on the drawing thread: the garbage collector would do so on its
/// own, where the graphics card must not be touched.
/// </summary>
internal sealed class Pages
{
    /// <summary>
    /// So many bytes of pages that aren't shown can always stay, with a graphics card and without: some come back, such as those of the menu after a
    /// match. On large screens all pages are larger, and as many can stay as are shown.
    /// </summary>
    private const long RoomOnCard = 192 << 20, RoomInMemory = 64 << 20;

    private const int LargestInMemory = 8192;

    private readonly List<Page> pages = [];
    private GRRecordingContext? context;

    /// <summary>Counts the frames, to tell what was shown lately.</summary>
    public int frame { get; private set; }

    /// <summary>No graphics card helps: the processor copies every pixel.</summary>
    public bool areInMemory => context == null;

    /// <summary>Other threads ask for it as well, perhaps when the device is gone already.</summary>
    public int largestSide { get; private set; } = LargestInMemory;

    public long bytes => pages.Sum(page => (long)page.bytes);

    /// <summary>
    /// Starts a frame on the device given. On another device than before all pages are gone; else only some of those not shown lately, when there are
    /// too many.
    /// </summary>
    public void BeginFrame(GRRecordingContext? context)
    {
        frame++;
        if (context != this.context)
        {
            Clear();
            largestSide = context?.MaxRenderTargetSize ?? LargestInMemory;
        }
        this.context = context;
        var (waiting, shown) = (0L, 0L);
        foreach (var page in pages)
            if (IsWaiting(page)) waiting += page.bytes;
            else shown += page.bytes;
        var room = long.Max(areInMemory ? RoomInMemory : RoomOnCard, shown);
        if (waiting > room) Forget(waiting - room / 2);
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

    private bool IsWaiting(Page page) => page.lastShown < frame - 2 && !page.isKept;

    /// <summary>Lets so many bytes go, beginning with what was last shown the longest time ago.</summary>
    private void Forget(long bytes)
    {
        foreach (var page in pages.Where(IsWaiting).OrderBy(page => page.lastShown))
        {
            if (bytes <= 0) break;
            bytes -= page.bytes;
            page.Dispose();
        }
        pages.RemoveAll(page => page.isGone);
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
