using SkiaSharp;

namespace Stage.Tests.Drawing;

/// <summary>Compares a frame that was only partly repainted with the same frame painted as a whole.</summary>
internal static class PixelDifferences
{
    /// <summary>
    /// The allowed difference between two pixels, up to 255. Where a clip cuts a round shape, Skia smooths the edge differently, so that single
    /// pixels are a little lighter or darker. Anything painted in the wrong place or not at all differs by far more.
    /// </summary>
    private const int Softness = 80;

    public static IEnumerable<string> Find(SKBitmap asParts, SKBitmap whole)
    {
        for (var y = 0; y < whole.Height; y++)
            for (var x = 0; x < whole.Width; x++)
            {
                var (one, other) = (asParts.GetPixel(x, y), whole.GetPixel(x, y));
                if (Difference(one, other) > Softness) yield return $"({x}, {y}): {one} instead of {other}";
            }
    }

    private static int Difference(SKColor one, SKColor other)
        => int.Max(int.Abs(one.Red - other.Red), int.Max(int.Abs(one.Green - other.Green), int.Abs(one.Blue - other.Blue)));
}
