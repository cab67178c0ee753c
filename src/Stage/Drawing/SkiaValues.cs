using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Converts between the game's values and Skia's.</summary>
public static class SkiaValues
{
    public static SKColor ToSkia(this Color color, float alpha = 1)
        => new(ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a * alpha));

    public static SKRect ToSkia(this Rect rect) => new(rect.x, rect.y, rect.xMax, rect.yMax);

    public static SKPoint ToSkia(this Vector2 point) => new(point.x, point.y);

    public static SKMatrix ToSkia(this in Transform2D it) => new(it.a, it.c, it.tx, it.b, it.d, it.ty, 0, 0, 1);

    public static Transform2D ToTransform(this in SKMatrix it) => new(it.ScaleX, it.SkewY, it.SkewX, it.ScaleY, it.TransX, it.TransY);

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
