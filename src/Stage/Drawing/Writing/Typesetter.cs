using System.Runtime.InteropServices;
using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>Positions the glyphs of a text.</summary>
internal static class Typesetter
{
    private static readonly SKTextBlobBuilder builder = new();
    private static readonly List<ushort> glyphs = [];
    private static readonly List<SKPoint> positions = [];
    private static FontFace? fontFace;

    public static TextBlock Set(string text, TextStyle style, float maxWidth, int maxLines, TextAlign align)
    {
        var breaker = new LineBreaker(style.weight, maxWidth / style.size, maxLines);
        var lines = breaker.Break(text);
        var own = FontFace.Of(style.weight);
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
        return new(text, style, size, words, builder.Build()) { isTruncated = breaker.isTruncated, breaksWord = breaker.breaksWord };
    }

    /// <summary>The glyphs of a line, each with its centre within the whole line.</summary>
    public static IEnumerable<(TextBlock letter, Vector2 middle)> SplitIntoGlyphs(string text, TextStyle style)
    {
        var (x, own) = (0f, FontFace.Of(style.weight));
        foreach (var (gap, word) in new LineBreaker(style.weight, float.PositiveInfinity, 1).Break(text)[0].Words)
        {
            x += gap;
            var ends = word.Runs.SelectMany(run => run.positions).Select(position => position.X).Append(word.width).Skip(1).GetEnumerator();
            foreach (var run in word.Runs)
                for (var i = 0; i < run.glyphs.Length && ends.MoveNext(); i++)
                {
                    var (start, width) = (run.positions[i], ends.Current - run.positions[i].X);
                    (fontFace, var size) = (run.face, new Vector2(width, own.lineHeight) * style.size);
                    glyphs.Add(run.glyphs[i]);
                    positions.Add(new(0, (own.ascent + start.Y) * style.size));
                    EndRun(style.size);
                    yield return (new(text, style, size, [], builder.Build()), new Vector2(x + start.X, 0) * style.size + size / 2);
                }
            x += word.width;
        }
    }

    private static void Add(TextLine line, float x, float y, float size)
    {
        foreach (var (gap, word) in line.Words)
        {
            x += gap;
            foreach (var run in word.Runs)
            {
                if (run.face != fontFace) EndRun(size);
                fontFace = run.face;
                glyphs.AddRange(run.glyphs);
                foreach (var position in run.positions) positions.Add(new((x + position.X) * size, (y + position.Y) * size));
            }
            x += word.width;
        }
    }

    /// <summary>Adds the collected glyphs, which all have the same font, to the block.</summary>
    private static void EndRun(float size)
    {
        if (glyphs.Count == 0) return;
        using var font = new SKFont(fontFace!.typeface, size * fontFace.scale)
        {
            Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
        };
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphs), font, CollectionsMarshal.AsSpan(positions));
        glyphs.Clear();
        positions.Clear();
    }
}
