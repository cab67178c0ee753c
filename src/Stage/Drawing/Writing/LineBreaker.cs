using System.Globalization;

namespace Stage.Drawing;

/// <summary>Breaks a text into lines. All widths are for a font size of 1.</summary>
internal sealed class LineBreaker(TextWeight weight, float maxWidth, int maxLines)
{
    private const string Ellipsis = "…";

    private readonly List<TextLine> lines = [];
    private readonly float space = Word.Get(" ", weight).width;

    /// <summary>Whether a part of the text found no room.</summary>
    public bool isCut { get; private set; }

    /// <summary>Whether a word is longer than a line, and has no hyphen to break it at.</summary>
    public bool tearsWord { get; private set; }

    public IReadOnlyList<TextLine> Break(string text)
    {
        foreach (var paragraph in text.Split('\n'))
        {
            if (!StartLine(0, "")) break;
            foreach (var (gap, word) in FindWords(paragraph))
                if (!Add(gap, word)) break;
        }
        foreach (var line in lines) line.Arrange();
        return lines;
    }

    /// <summary>The parts that stay together, each with the gap before it. One longer than a line comes in pieces.</summary>
    private IEnumerable<(float gap, string word)> FindWords(string text)
    {
        for (var start = 0; start < text.Length;)
        {
            var end = start;
            while (end < text.Length && IsSpace(text[end])) end++;
            var gap = (end - start) * space;
            start = end;
            while (end < text.Length && !EndsAt(text, end) && (end == start || !MayBreak(text[end - 1], text[end]))) end++;
            for (; start < end; gap = 0)
            {
                var length = Math.Max(CountFitting(text[start..end], maxWidth), StringInfo.GetNextTextElementLength(text, start));
                if (start + length < end) length = FindSeam(text.AsSpan(start, length));
                yield return (gap, text.Substring(start, length));
                start += length;
            }
        }
    }

    /// <summary>
    /// Where a word that is too long is best parted: after a hyphen, or between words that should stay together. Else between any two letters.
    /// </summary>
    private int FindSeam(ReadOnlySpan<char> fitting)
    {
        var hyphen = fitting.LastIndexOf('-');
        if (hyphen > 0) return hyphen + 1;
        if (fitting.EndsWith(" ")) return fitting.Length; // only the dash behind it has no room
        tearsWord = true;
        var space = fitting.LastIndexOf('\u00a0');
        return space > 0 ? space + 1 : fitting.Length;
    }

    /// <summary>Adds a word to the last line, or to a new one. The answer says whether there was room.</summary>
    private bool Add(float gap, string text)
    {
        var word = Word.Get(text, weight);
        if (lines[^1].Words.Count > 0 && lines[^1].width + gap + word.width > maxWidth)
        {
            if (!StartLine(gap, text)) return false;
            gap = 0;
        }
        lines[^1].Add(gap, word);
        return true;
    }

    /// <summary>Where no more lines are allowed, the last is cut: it shows as much as it can of what should have followed.</summary>
    private bool StartLine(float gap, string next)
    {
        if (isCut) return false;
        if (lines.Count < maxLines)
        {
            lines.Add(new());
            return true;
        }
        isCut = true;
        var line = lines[^1];
        var room = maxWidth - Word.Get(Ellipsis, weight).width;
        var kept = CountFitting(next, room - line.width - gap);
        while (kept == 0 && line.Words.Count > 0)
        {
            (gap, next) = line.TakeLast();
            kept = CountFitting(next, room - line.width - gap);
        }
        line.Add(gap, Word.Get(next[..kept] + Ellipsis, weight));
        return false;
    }

    /// <summary>How much of the text's beginning fits, without tearing a letter from its marks.</summary>
    private int CountFitting(string text, float room)
    {
        if (Word.Get(text, weight).width <= room) return text.Length;
        var count = 0;
        while (count < text.Length)
        {
            var next = count + StringInfo.GetNextTextElementLength(text, count);
            if (Word.Get(text[..next], weight).width > room) break;
            count = next;
        }
        return count;
    }

    /// <summary>No line begins with a dash that belongs to the sentence before it.</summary>
    private static bool EndsAt(string text, int index)
        => IsSpace(text[index]) && !(index + 1 < text.Length && text[index + 1] == '—');

    /// <summary>A space that may end a line; the kind that holds words together may not.</summary>
    private static bool IsSpace(char letter) => char.IsWhiteSpace(letter) && letter is not ('\u00a0' or '\u202f');

    /// <summary>Scripts without spaces break between any two signs, but not before closing marks.</summary>
    private static bool MayBreak(char before, char after)
        => IsIdeograph(after) && before is not ('「' or '『' or '（' or '《') || IsIdeograph(before) && char.IsLetterOrDigit(after);

    private static bool IsIdeograph(char letter) => letter is >= '\u3040' and <= '\u9fff' or >= '\uac00' and <= '\ud7a3';
}
