using System.Runtime.Intrinsics;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>
/// Draws pictures into memory without Skia, when there is no graphics card. Most of the thousands of pictures in a battle are so small that Skia
/// takes longer to prepare each one than to draw it.
/// </summary>
internal static unsafe class Blitter
{
    /// <summary>Source positions are fixed-point numbers with 16 fractional bits.</summary>
    private const int Shift = 16, One = 1 << Shift;

    /// <summary>How many pixels are copied at once.</summary>
    private const int Step = 8;

    /// <summary>Draws pixels without scaling, with their upper left corner at the place.</summary>
    /// <param name="clip">Must lie within the target.</param>
    public static void Copy(in PixelBuffer from, SKRectI part, in PixelBuffer to, SKPointI place, SKRectI clip, byte alpha)
    {
        var seen = SKRectI.Intersect(SKRectI.Create(place, part.Size), clip);
        var fade = Vector256.Create((ushort)(alpha + 1));
        var (whole, width) = (seen.Width & -Step, seen.Width);
        var rest = Vector256.GreaterThanOrEqual(Vector256<uint>.Indices, Vector256.Create((uint)(Step - width + whole)));
        for (var y = seen.Top; y < seen.Bottom; y++)
        {
            var source = from.At(part.Left + seen.Left - place.X, part.Top + y - place.Y);
            var target = to.At(seen.Left, y);
            for (var x = 0; x < whole; x += Step) Blend(Vector256.Load(source + x), target + x, fade);
            if (whole == width) continue;
            // the last step overlaps the one before, so a mask skips the pixels that are already drawn
            if (whole > 0) Blend(Vector256.Load(source + width - Step) & rest, target + width - Step, fade);
            else CopyNarrow(source, target, width, fade);
        }
    }

    private static void CopyNarrow(uint* source, uint* target, int width, Vector256<ushort> fade)
    {
        for (; width > 0; width--, source++, target++)
            *target = Blend(Vector256.CreateScalar(*source), Vector256.CreateScalar(*target), fade).ToScalar();
    }

    private static void Blend(Vector256<uint> colors, uint* target, Vector256<ushort> fade)
    {
        if (colors != default) Blend(colors, Vector256.Load(target), fade).Store(target);
    }

    /// <summary>Draws pixels rotated, scaled and tinted. The outermost pixels of the part must be empty.</summary>
    /// <param name="transform">Transforms positions in the part, measured from its upper left corner, into positions in the target.</param>
    /// <param name="clip">Must lie within the target.</param>
    public static void Draw(in PixelBuffer from, SKRectI part, in PixelBuffer to, in Transform2D transform, SKRectI clip, SKColor tint)
    {
        var bounds = FindBounds(transform, part.Size);
        var seen = SKRectI.Intersect(bounds, clip);
        var back = transform.Inverse();
        var (stepX, stepY) = ((int)(back.a * One), (int)(back.b * One));
        var first = from.At(part.Left, part.Top);
        var dye = FindDye(tint);
        for (var y = seen.Top; y < seen.Bottom; y++)
        {
            var start = back.Apply(new(bounds.Left + 0.5f, y + 0.5f)); // not from the clip, so that clipping doesn't change any pixel
            var (startX, startY) = ((long)((start.x - 0.5f) * One), (long)((start.y - 0.5f) * One));
            var (begin, end) = (seen.Left - bounds.Left, seen.Right - bounds.Left);
            Narrow(ref begin, ref end, startX, stepX, part.Width - 1);
            Narrow(ref begin, ref end, startY, stepY, part.Height - 1);
            var (u, v) = ((int)(startX + (long)begin * stepX), (int)(startY + (long)begin * stepY));
            var target = to.At(bounds.Left + begin, y);
            for (var left = end - begin; left > 0; left--, u += stepX, v += stepY, target++)
            {
                var color = Pick(first + (v >> Shift) * (nint)from.stride + (u >> Shift), from.stride, u, v) * dye >> 8;
                if (color != default) *target = Blend(color, *target);
            }
        }
    }

    /// <summary>Narrows a range of target pixels to those whose source coordinate lies between 0 and the limit.</summary>
    /// <param name="step">Can be the least <c>int</c>, for a picture that has almost vanished. An <c>int</c> couldn't hold its opposite.</param>
    private static void Narrow(ref int begin, ref int end, long value, long step, int limit)
    {
        var last = ((long)limit << Shift) - 1;
        if (step < 0) (value, step) = (last - value, -step);
        if (value > last || (step == 0 && value < 0)) end = begin;
        if (begin == end || step == 0) return;
        begin = (int)long.Clamp((-value + step - 1) / step, begin, end);
        end = (int)long.Clamp((last - value) / step + 1, begin, end);
    }

    /// <summary>Blends 8 colours over others. All colours have premultiplied alpha, as in Skia.</summary>
    private static Vector256<uint> Blend(Vector256<uint> colors, Vector256<uint> below, Vector256<ushort> fade)
    {
        var low = Vector256.Create((ushort)0xff);
        var faded = ((colors.AsUInt16() & low) * fade >> 8) | ((colors.AsUInt16() >> 8) * fade & ~low);
        var rest = Vector256.Create(256u) - (faded.AsUInt32() >> 24);
        var through = (rest | rest << 16).AsUInt16();
        return (faded + (((below.AsUInt16() & low) * through >> 8) | ((below.AsUInt16() >> 8) * through & ~low))).AsUInt32();
    }

    /// <summary>Blends one colour over another.</summary>
    private static uint Blend(Vector128<ushort> color, uint below)
    {
        var through = Vector128.Create((ushort)(256 - color[3]));
        var sum = color + (Vector128.WidenLower(Vector128.CreateScalar(below).AsByte()) * through >> 8);
        return Vector128.Narrow(sum, sum).AsUInt32().ToScalar();
    }

    /// <summary>Interpolates between four pixels, of which the upper left one is given.</summary>
    private static Vector128<ushort> Pick(uint* pixel, int stride, int u, int v)
    {
        var above = Vector128.WidenLower(Vector128.CreateScalar(*(ulong*)pixel).AsByte());
        var below = Vector128.WidenLower(Vector128.CreateScalar(*(ulong*)(pixel + stride)).AsByte());
        var (right, down) = ((ulong)(u >> 8 & 0xff), (ushort)(v >> 8 & 0xff));
        var pair = above * (ushort)(256 - down) + below * down >> 8;
        const ulong all = 0x0001_0001_0001_0001;
        var shares = pair * Vector128.Create((256 - right) * all, right * all).AsUInt16();
        return shares + Vector128.Shuffle(shares.AsUInt64(), Vector128.Create(1ul, 1)).AsUInt16() >> 8;
    }

    /// <summary>The factors by which a tint multiplies the channels of a pixel, in 1/256.</summary>
    private static Vector128<ushort> FindDye(SKColor tint)
    {
        var alpha = tint.Alpha + 1;
        var (red, green, blue) = (Fade(tint.Red), Fade(tint.Green), Fade(tint.Blue));
        if (SKImageInfo.PlatformColorType == SKColorType.Bgra8888) (red, blue) = (blue, red);
        return Vector128.Create(red, green, blue, (ushort)alpha, 0, 0, 0, 0);

        ushort Fade(byte channel) => (ushort)((channel + 1) * alpha >> 8);
    }

    private static SKRectI FindBounds(in Transform2D transform, SKSizeI size)
    {
        var center = transform.Apply(new(size.Width / 2f, size.Height / 2f));
        var x = (MathF.Abs(transform.a) * size.Width + MathF.Abs(transform.c) * size.Height) / 2;
        var y = (MathF.Abs(transform.b) * size.Width + MathF.Abs(transform.d) * size.Height) / 2;
        return new((int)MathF.Floor(center.x - x), (int)MathF.Floor(center.y - y), (int)MathF.Ceiling(center.x + x),
            (int)MathF.Ceiling(center.y + y));
    }
}
