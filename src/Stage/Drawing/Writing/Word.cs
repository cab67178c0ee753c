using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A shaped word: its glyphs and their positions, for a font size of 1.</summary>
internal sealed class Word
{
    /// <summary>The most combining marks shown on one letter, because a tower of marks could cover other texts.</summary>
    private const int MaxMarks = 5;

    private static readonly HarfBuzzSharp.Buffer buffer = new();
    private static readonly RecentCache<(string, TextWeight), Word> words = new(4096);

    private readonly List<Run> runs = [];

    private Word(string text, TextWeight weight)
    {
        this.text = text;
        text = LimitMarks(text);
        for (var start = 0; start < text.Length;)
        {
            var end = FindEnd(text, start, weight, out var fontFace);
            Shape(text, start, end - start, fontFace);
            start = end;
        }
    }

    /// <summary>Glyphs of one font.</summary>
    public sealed record Run(FontFace face, ushort[] glyphs, SKPoint[] positions);

    public string text { get; }
    public float width { get; private set; }
    public bool isRightToLeft { get; private set; }
    public IReadOnlyList<Run> Runs => runs;

    public static Word Get(string text, TextWeight weight)
    {
        if (words.TryGet((text, weight), out var word)) return word;
        word = new(text, weight);
        words.Add((text, weight), word);
        return word;
    }

    private static string LimitMarks(string text)
    {
        var (kept, marks) = (new StringBuilder(text.Length), 0);
        foreach (var letter in text.EnumerateRunes())
        {
            marks = IsMark(letter) ? marks + 1 : 0;
            if (marks <= MaxMarks) kept.Append(letter);
        }
        return kept.Length < text.Length ? kept.ToString() : text; // the length is the same if no mark was left out
    }

    private static bool IsMark(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <summary>Finds the end of the letters that use the same font as the first one. Combining marks stay with their letter.</summary>
    private static int FindEnd(string text, int start, TextWeight weight, out FontFace fontFace)
    {
        Rune.DecodeFromUtf16(text.AsSpan(start), out var letter, out var length);
        fontFace = FontFace.For(letter, weight);
        var end = start + length;
        for (; end < text.Length; end += length)
        {
            Rune.DecodeFromUtf16(text.AsSpan(end), out letter, out length);
            var isPart = IsMark(letter) || Rune.GetUnicodeCategory(letter) == UnicodeCategory.Format;
            if (!isPart && FontFace.For(letter, weight) != fontFace) break;
        }
        return end;
    }

    private void Shape(string text, int start, int length, FontFace fontFace)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text.AsSpan(start, length));
        buffer.GuessSegmentProperties();
        isRightToLeft |= buffer.Direction == Direction.RightToLeft;
        fontFace.shaping.Shape(buffer);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var run = new Run(fontFace, new ushort[infos.Length], new SKPoint[infos.Length]);
        var unit = fontFace.scale / fontFace.unitsPerEm;
        for (var i = 0; i < infos.Length; i++)
        {
            var advance = places[i].XAdvance * unit;
            var room = char.IsAsciiDigit(text[start + (int)infos[i].Cluster]) ? fontFace.digitWidth ?? advance : advance;
            run.glyphs[i] = (ushort)infos[i].Codepoint;
            run.positions[i] = new(width + (room - advance) / 2 + places[i].XOffset * unit, -places[i].YOffset * unit);
            width += room;
        }
        runs.Add(run);
    }
}
