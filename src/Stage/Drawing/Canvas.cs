using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>
/// Passes drawing calls on to Skia and hashes them. The hashes show whether anything has changed, so nodes needn't report their changes.
/// </summary>
internal sealed class Canvas
{
    private PixelBuffer? memory;
    private SKRectI? clip;
    private bool isMemoryKnown;

    /// <summary>The canvas to draw on; null if drawing calls are only hashed.</summary>
    public SKCanvas? pixels
    {
        get;
        set => (field, isMemoryKnown, clip) = (value, false, null);
    }

    /// <summary>The hash of the frame so far, without its repaint regions. While a repaint region is drawn, it is the hash of that region.</summary>
    public ulong hash { get; set; }

    public void SetMatrix(in Transform2D matrix)
    {
        Note(matrix);
        pixels?.SetMatrix(matrix.ToSkia());
    }

    public void Save()
    {
        Note(0);
        pixels?.Save();
    }

    public void Restore()
    {
        Note(0);
        pixels?.Restore();
        clip = null;
    }

    public void Clip(SKRect rect)
    {
        Note(rect);
        pixels?.ClipRect(rect); // at whole pixels, which makes drawing inside faster
        clip = null;
    }

    public void Clip(SKRoundRect rect)
    {
        Note((rect.Rect, rect.GetRadii(SKRoundRectCorner.UpperLeft)));
        pixels?.ClipRoundRect(rect, antialias: true);
        clip = null;
    }

    public void Draw(SKRect rect, SKPaint paint)
    {
        Note(rect, paint);
        pixels?.DrawRect(rect, paint);
    }

    public void Draw(SKRoundRect rect, SKPaint paint)
    {
        Note((rect.Rect, rect.GetRadii(SKRoundRectCorner.UpperLeft)), paint);
        pixels?.DrawRoundRect(rect, paint);
    }

    public void Draw(SKPoint from, SKPoint to, SKPaint paint)
    {
        Note((from, to), paint);
        pixels?.DrawLine(from, to, paint);
    }

    public void Draw(SKPath line, SKPaint paint)
    {
        Note(line.Points, paint);
        pixels?.DrawPath(line, paint);
    }

    public void Draw(SKTextBlob letters, SKPoint place, SKPaint paint)
    {
        Note((letters.UniqueId, place), paint);
        pixels?.DrawText(letters, place.X, place.Y, paint);
    }

    public void Draw(SKPoint[] triangles, SKColor[] colors, SKPaint paint)
    {
        Note(triangles, paint);
        Note(colors);
        pixels?.DrawVertices(SKVertexMode.Triangles, triangles, colors, paint);
    }

    /// <summary>Fills the rectangle with a smoothly interpolated grid of colours.</summary>
    public void Draw(ReadOnlySpan<SKPMColor> cells, int columns, SKRect rect, SKPaint paint)
    {
        Note((rect, columns), paint);
        Note(cells);
        if (pixels == null) return;
        var grid = new SKImageInfo(columns, cells.Length / columns);
        using var image = SKImage.FromPixelCopy(grid, MemoryMarshal.AsBytes(cells), grid.RowBytes);
        pixels.DrawImage(image, rect, new SKSamplingOptions(new SKCubicResampler(1, 0)), paint);
    }

    /// <summary>Hashes an image that the caller draws without this class.</summary>
    public void Note(AtlasImage image, in Transform2D transform, SKColor tint, SKBlendMode blend)
    {
        Note((image.page.content, image.area, transform));
        Note((tint, (int)blend));
    }

    /// <summary>
    /// Finds the memory of the canvas and the part of it on which <see cref="Blitter"/> may draw. Returns false if there is none, such as on a
    /// graphics card.
    /// </summary>
    public bool TryGetPixels(out PixelBuffer buffer, out SKRectI part)
    {
        if (!isMemoryKnown) (memory, isMemoryKnown) = (PixelBuffer.Of(pixels!.Surface), true);
        if (memory != null) clip ??= pixels!.IsClipRect ? pixels.DeviceClipBounds : SKRectI.Empty;
        (buffer, part) = (memory.GetValueOrDefault(), clip.GetValueOrDefault());
        return !part.IsEmpty;
    }

    /// <param name="call">The caller's line number, which tells different calls with equal values apart.</param>
    private void Note<T>(in T value, SKPaint? paint = null, [CallerLineNumber] int call = 0) where T : unmanaged
        => Note(new ReadOnlySpan<T>(in value), paint, call);

    private void Note<T>(T[] values, SKPaint? paint = null, [CallerLineNumber] int call = 0) where T : unmanaged
        => Note(new ReadOnlySpan<T>(values), paint, call);

    /// <summary>All fields of a value must be 4 bytes long, since padding between them would be hashed, too.</summary>
    private void Note<T>(ReadOnlySpan<T> values, SKPaint? paint = null, [CallerLineNumber] int call = 0) where T : unmanaged
    {
        Mix(((ulong)call << 32) | (uint)values.Length);
        foreach (var number in MemoryMarshal.Cast<T, uint>(values)) Mix(number);
        if (paint == null) return;
        Mix(((ulong)(uint)paint.Color << 32) | BitConverter.SingleToUInt32Bits(paint.StrokeWidth));
        Mix(paint.IsStroke ? 1 : (ulong)paint.BlendMode << 1);
    }

    /// <summary>Mixes a number into the hash. The order of the numbers matters.</summary>
    private void Mix(ulong number) => hash = ulong.RotateLeft((hash ^ number) * 0x9e3779b97f4a7c15, 29);
}
