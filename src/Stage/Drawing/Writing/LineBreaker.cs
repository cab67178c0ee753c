using System.Globalization;

namespace Stage.Drawing;

/// <summary>Breaks a text into lines. All widths are for a font size of 1.</summary>
internal sealed class LineBreaker(TextWeight weight, float maxWidth, int maxLines)
{
    private const string Ellipsis = "…";

    private readonly List<TextLine> lines = [];
    private readonly float space = Word.Get(" ", weight).width;

    /// <summary>Whether the text was cut because it didn't fit.</summary>
    public bool isTruncated { get; private set; }

    /// <summary>Whether a word longer than a line was broken elsewhere than after a hyphen.</summary>
    public bool breaksWord { get; private set; }

    public IReadOnlyList<TextLine> Break(string text)
    {
        foreach (var paragraph in text.Split('\n'))
        {
            if (!StartLine(0, "")) break;
            foreach (var (gap, word) in FindWords(paragraph))
                if (!Add(gap, word)) break;
        }
        foreach (var line in lines) line.ReorderVisually();
        return lines;
    }

    /// <summary>
    /// Splits the text wherever a line may break. Returns each part with the gap before it. A part that is longer than a line is split further.
    /// </summary>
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

    /// <summary>Returns where to split a part that is too long for a line, preferably after a hyphen or a non-breaking space.</summary>
    private int FindSeam(ReadOnlySpan<char> fitting)
    {
        var hyphen = fitting.LastIndexOf('-');
        if (hyphen > 0) return hyphen + 1;
        if (fitting.EndsWith(" ")) return fitting.Length; // a dash follows, so no word is torn
        breaksWord = true;
        var space = fitting.LastIndexOf('\u00a0');
        return space > 0 ? space + 1 : fitting.Length;
    }

    /// <summary>Adds a word to the last line, or to a new one. Returns false if there is no room.</summary>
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

    /// <summary>Starts a new line. If no more lines are allowed, ends the last line with an ellipsis instead and returns false.</summary>
    private bool StartLine(float gap, string next)
    {
        if (isTruncated) return false;
        if (lines.Count < maxLines)
        {
            lines.Add(new());
            return true;
        }
        isTruncated = true;
        var line = lines[^1];
        var room = maxWidth - Word.Get(Ellipsis, weight).width;
        var kept = CountFitting(next, room - line.width - gap);
        while (kept == 0 && line.Words.Count > 0)
        {
            (gap, next) = line.RemoveLast();
            kept = CountFitting(next, room - line.width - gap);
        }
        line.Add(gap, Word.Get(next[..kept] + Ellipsis, weight));
        return false;
    }

    /// <summary>How many characters from the start fit, without separating a letter from its combining marks.</summary>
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

    /// <summary>
    /// Whether a word ends before this character. A space before a dash doesn't end the word, because a line shouldn't begin with a dash.
    /// </summary>
    private static bool EndsAt(string text, int index)
        => IsSpace(text[index]) && !(index + 1 < text.Length && text[index + 1] == '—');

    /// <summary>A space at which a line may break; non-breaking spaces don't count.</summary>
    private static bool IsSpace(char letter) => char.IsWhiteSpace(letter) && letter is not ('\u00a0' or '\u202f');

    /// <summary>Whether a line may break between two characters without a space, as in Chinese, Japanese and Korean.</summary>
    private static bool MayBreak(char before, char after)
        => IsIdeograph(after) && before is not ('「' or '『' or '（' or '《') || IsIdeograph(before) && char.IsLetterOrDigit(after);

    private static bool IsIdeograph(char letter) => letter is >= '\u3040' and <= '\u9fff' or >= '\uac00' and <= '\ud7a3';
}
