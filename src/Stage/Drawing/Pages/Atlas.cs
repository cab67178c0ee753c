using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// Packs small images into few pages, so that many of them can be drawn in one call. Each row of a page holds images of similar height.
/// </summary>
internal sealed class Atlas(Pages pages)
{
    private const int Side = 2048;

    private readonly List<Row> rows = [];
    private Page? page;
    private int filled;

    private sealed class Row(Page page, int y, int height)
    {
        public readonly Page page = page;
        public readonly int y = y;
        public readonly int height = height;
        public int filled;
    }

    /// <summary>
    /// Finds free space for an image. A large image gets a page of its own. Without a graphics card every image does, because whole pages are copied
    /// faster than parts.
    /// </summary>
    public (Page page, SKPointI place) Take(SKSizeI size)
    {
        if (pages.areInMemory || size.Width > Side / 4 || size.Height > Side / 4) return (pages.Create(size.Width, size.Height), default);
        var row = FindRow(size) ?? AddRow(size.Height);
        var place = new SKPointI(row.filled, row.y);
        row.filled += size.Width;
        return (row.page, place);
    }

    private Row? FindRow(SKSizeI size) => rows.Find(row => !row.page.isFreed && row.filled + size.Width <= Side
        && row.height >= size.Height && row.height <= size.Height * 1.3f + 4);

    private Row AddRow(int height)
    {
        if (page == null || page.isFreed || filled + height > Side)
        {
            rows.RemoveAll(row => row.page.isFreed);
            (page, filled) = (pages.Create(Side, Side), 0);
        }
        var row = new Row(page, filled, height);
        filled += height;
        rows.Add(row);
        return row;
    }
}
