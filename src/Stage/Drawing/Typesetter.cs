using System.Runtime.InteropServices;
using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>Puts the glyphs of all lines where they belong.</summary>
internal static class Typesetter
{
    private static readonly SKTextBlobBuilder builder = new();
    private static readonly List<ushort> glyphs = [];
    private static readonly List<SKPoint> positions = [];

    public static TextBlock Set(string text, TextStyle style, float maxWidth, int maxLines, TextAlign align)
    {
        var breaker = new LineBreaker(style.weight, maxWidth / style.size, maxLines);
        var lines = breaker.Break(text);
        var face = Face.Of(style.weight);
        var size = new Vector2(lines.Max(line => line.width), lines.Count * face.lineHeight) * style.size;
        Face? last = null;
        for (var i = 0; i < lines.Count; i++)
        {
            var left = size.x - lines[i].width * style.size;
            var x = align switch { TextAlign.Center => left / 2, TextAlign.Right => left, _ => 0 };
            var y = (face.ascent + i * face.lineHeight) * style.size;
            foreach (var (gap, word) in lines[i].Words)
            {
                x += gap * style.size;
                foreach (var run in word.Runs)
                {
                    if (run.face != last) EndRun(last, style.size);
                    last = run.face;
                    glyphs.AddRange(run.glyphs);
                    foreach (var position in run.positions) positions.Add(new(x + position.X * style.size, y + position.Y * style.size));
                }
                x += word.width * style.size;
            }
        }
        EndRun(last, style.size);
        return new(text, style, size, builder.Build()) { isCut = breaker.isCut };
    }

    /// <summary>What was gathered goes into the block: glyphs of one font each time.</summary>
    private static void EndRun(Face? face, float size)
    {
        if (glyphs.Count == 0) return;
        using var font = new SKFont(face!.typeface, size)
        {
            Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
        };
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphs), font, CollectionsMarshal.AsSpan(positions));
        glyphs.Clear();
        positions.Clear();
    }
}
