namespace Stage.Drawing;

/// <summary>The words of one line, each with the gap before it. All widths are for a font size of 1.</summary>
internal sealed class TextLine
{
    private readonly List<(float gap, Word word)> words = [];

    public IReadOnlyList<(float gap, Word word)> Words => words;

    public float width { get; private set; }

    public void Add(float gap, Word word)
    {
        words.Add((gap, word));
        width += gap + word.width;
    }

    public (float gap, string text) RemoveLast()
    {
        var last = words[^1];
        words.RemoveAt(words.Count - 1);
        width -= last.gap + last.word.width;
        return (last.gap, last.word.text);
    }

    /// <summary>
    /// Puts the words in the order in which they appear from left to right. In languages such as Arabic, this differs from their order in the text.
    /// </summary>
    public void ReorderVisually()
    {
        if (!words.Exists(it => it.word.isRightToLeft)) return;
        var isLineReversed = words[0].word.isRightToLeft;
        for (var start = 0; start < words.Count;)
        {
            var end = start + 1;
            while (end < words.Count && words[end].word.isRightToLeft == words[start].word.isRightToLeft) end++;
            if (words[start].word.isRightToLeft != isLineReversed) Reverse(start, end - start);
            start = end;
        }
        if (isLineReversed) Reverse(0, words.Count);
    }

    /// <summary>Reverses the order of some words. Each gap stays between the same two words.</summary>
    private void Reverse(int start, int count)
    {
        var before = words[start].gap;
        words.Reverse(start, count);
        for (var i = start + count - 1; i > start; i--) words[i] = (words[i - 1].gap, words[i].word);
        words[start] = (before, words[start].word);
    }
}
