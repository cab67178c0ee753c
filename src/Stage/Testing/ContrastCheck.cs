using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Testing;

/// <summary>Finds texts with too little contrast: at least 4.5 : 1 is required, and 3 : 1 for large letters.</summary>
internal sealed unsafe class ContrastCheck
{
    private const float LargeSize = 24, LargeBoldSize = 18.5f;

    /// <summary>
    /// The width from which an outline counts as the whole background of the letters. The colour of a thinner outline is mixed with the colour behind
    /// the text.
    /// </summary>
    private const float Surroundings = 4;

    /// <summary>The largest font size that is checked.</summary>
    private const float LargestSize = 60;

    private readonly HashSet<string> errors = [];

    public IReadOnlyCollection<string> Errors => errors;

    /// <summary>Checks a text that is about to be drawn.</summary>
    public void Look(TextBlock text, Color ink, SKCanvas canvas)
    {
        if (text.style.size > LargestSize) return;
        var place = canvas.TotalMatrix.MapRect(new(-text.size.x / 2, -text.size.y / 2, text.size.x / 2, text.size.y / 2));
        if (FindGround(SKRectI.Round(place), canvas) is not { } ground) return;
        var (line, width) = (text.style.outlineColor, text.style.outline / Surroundings);
        ink = Blend(ink, width > 0 ? line : ground); // translucent letters let their own outline show through
        ground = Color.Lerp(ground, line, MathF.Min(1, width));
        var (contrast, needed) = (Compare(ink, ground), IsLarge(text.style) ? 3 : 4.5f);
        if (contrast < needed) errors.Add($"\"{text.text}\" has a contrast of only {contrast:0.0} : 1");
    }

    private static bool IsLarge(TextStyle style) => style.size >= (style.weight >= TextWeight.Bold ? LargeBoldSize : LargeSize);

    /// <summary>The average colour behind the text; null if the text is outside the visible area or the background is translucent.</summary>
    private static Color? FindGround(SKRectI place, SKCanvas canvas)
    {
        if (PixelBuffer.Of(canvas.Surface) is not { } buffer) return null;
        place = SKRectI.Intersect(place, SKRectI.Intersect(canvas.DeviceClipBounds, new(0, 0, buffer.width, buffer.height)));
        if (place.Width < 2 || place.Height < 2) return null;
        var (red, green, blue) = (0f, 0f, 0f);
        for (var y = place.Top; y < place.Bottom; y++)
            for (var x = place.Left; x < place.Right; x++)
            {
                var pixel = (SKColor)(*buffer.At(x, y));
                if (pixel.Alpha < byte.MaxValue) return null;
                red += pixel.Red;
                green += pixel.Green;
                blue += pixel.Blue;
            }
        var all = byte.MaxValue * (float)(place.Width * place.Height);
        return new(red / all, green / all, blue / all);
    }

    private static Color Blend(Color above, Color below) => Color.Lerp(below, above.WithAlpha(1), above.a);

    /// <summary>The contrast ratio as defined by the Web Content Accessibility Guidelines.</summary>
    private static float Compare(Color one, Color other)
    {
        var (first, second) = (GetLuminance(one), GetLuminance(other));
        return (MathF.Max(first, second) + 0.05f) / (MathF.Min(first, second) + 0.05f);
    }

    private static float GetLuminance(Color color) => 0.2126f * Straighten(color.r) + 0.7152f * Straighten(color.g) + 0.0722f * Straighten(color.b);

    /// <summary>Converts an sRGB value to linear light.</summary>
    private static float Straighten(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
}
