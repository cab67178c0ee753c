using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// Creates all pages and refers to them until they are freed. Otherwise the garbage collector could free them on its own thread, which must not touch
/// the graphics card.
/// </summary>
internal sealed class Pages
{
    /// <summary>
    /// The number of bytes that all hidden pages may take together: on the graphics card, or in memory if there is none. If the pages in use take
    /// more than this, the hidden pages may take the same amount.
    /// </summary>
    private const long RoomOnCard = 192 << 20, RoomInMemory = 64 << 20;

    private const int LargestInMemory = 8192;

    private readonly List<Page> pages = [];
    private GRRecordingContext? context;

    /// <summary>The number of the current frame.</summary>
    public int frame { get; private set; }

    /// <summary>Whether there is no graphics card, so that the processor copies every pixel.</summary>
    public bool areInMemory => context == null;

    /// <summary>
    /// The longest possible side of a page in pixels. It is stored because other threads read it, too, perhaps after the device is gone.
    /// </summary>
    public int largestSide { get; private set; } = LargestInMemory;

    public long bytes => pages.Sum(page => (long)page.bytes);

    /// <summary>
    /// Starts a frame on a device. Frees all pages if the device has changed, or else some hidden ones if these take too much memory.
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

    /// <summary>Creates an empty page. With <paramref name="isKept"/>, the page isn't freed just because it is hidden.</summary>
    public Page Create(int width, int height, bool isKept = false)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var surface = context == null ? SKSurface.Create(info) : SKSurface.Create(context, false, info);
        if (surface == null) throw new InvalidOperationException($"No image of {width} x {height} pixels can be made");
        surface.Canvas.Clear();
        return Add(new(this, surface, info.Size, isKept));
    }

    /// <summary>Creates a page from a surface. Without a graphics card the surface itself becomes the page, and nothing is copied.</summary>
    public Page Create(RasterSurface rasterSurface)
    {
        if (areInMemory) return Add(new(this, rasterSurface.Release(), rasterSurface.area.Size, isKept: false));
        var page = Create(rasterSurface.area.Width, rasterSurface.area.Height);
        page.Put(rasterSurface, rasterSurface.area, default);
        return page;
    }

    private bool IsWaiting(Page page) => page.lastShown < frame - 2 && !page.isKept;

    /// <summary>Frees this many bytes, starting with the pages not shown for longest.</summary>
    private void Forget(long bytes)
    {
        foreach (var page in pages.Where(IsWaiting).OrderBy(page => page.lastShown))
        {
            if (bytes <= 0) break;
            bytes -= page.bytes;
            page.Dispose();
        }
        pages.RemoveAll(page => page.isFreed);
    }

    private Page Add(Page page)
    {
        pages.RemoveAll(other => other.isFreed);
        pages.Add(page);
        return page;
    }

    public void Clear()
    {
        foreach (var page in pages) page.Dispose();
        pages.Clear();
    }
}
