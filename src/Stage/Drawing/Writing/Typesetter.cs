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
    private static Face? face;

    public static TextBlock Set(string text, TextStyle style, float maxWidth, int maxLines, TextAlign align)
    {
        var breaker = new LineBreaker(style.weight, maxWidth / style.size, maxLines);
        var lines = breaker.Break(text);
        var own = Face.Of(style.weight);
        var width = lines.Max(line => line.width);
        var words = new List<(Word word, Vector2 place)>();
        for (var i = 0; i < lines.Count; i++)
        {
            var left = width - lines[i].width;
            var x = align switch { TextAlign.Center => left / 2, TextAlign.Right => left, _ => 0 };
            Add(lines[i], x, own.ascent + i * own.lineHeight, style.size);
            foreach (var (gap, word) in lines[i].Words)
            {
                words.Add((word, new Vector2(x + gap, i * own.lineHeight) * style.size));
                x += gap + word.width;
            }
        }
        EndRun(style.size);
        var size = new Vector2(width, lines.Count * own.lineHeight) * style.size;
        return new(text, style, size, words, builder.Build()) { isCut = breaker.isCut, tearsWord = breaker.tearsWord };
    }

    private static void Add(TextLine line, float x, float y, float size)
    {
        foreach (var (gap, word) in line.Words)
        {
            x += gap;
            foreach (var run in word.Runs)
            {
                if (run.face != face) EndRun(size);
                face = run.face;
                glyphs.AddRange(run.glyphs);
                foreach (var position in run.positions) positions.Add(new((x + position.X) * size, (y + position.Y) * size));
            }
            x += word.width;
        }
    }

    /// <summary>What was gathered goes into the block: glyphs of one font each time.</summary>
    private static void EndRun(float size)
    {
        if (glyphs.Count == 0) return;
        using var font = new SKFont(face!.typeface, size * face.scale)
        {
            Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
        };
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphs), font, CollectionsMarshal.AsSpan(positions));
        glyphs.Clear();
        positions.Clear();
    }
}
