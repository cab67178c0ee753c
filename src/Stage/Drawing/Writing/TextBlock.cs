using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A text laid out in lines, ready to be drawn again and again. Get it from <see cref="Fonts"/>.</summary>
public sealed class TextBlock
{
    private readonly IReadOnlyList<(Word word, Vector2 place)> words;

    /// <param name="words">The words, each with its upper left corner.</param>
    internal TextBlock(string text, TextStyle style, Vector2 size, IReadOnlyList<(Word word, Vector2 place)> words, SKTextBlob? letters)
    {
        this.words = words;
        this.text = text;
        this.style = style;
        this.size = size;
        this.letters = letters;
    }

    public string text { get; }
    public TextStyle style { get; }

    public Vector2 size { get; }

    /// <summary>Whether the text was cut because it didn't fit.</summary>
    public bool isTruncated { get; internal init; }

    /// <summary>Whether a word longer than a line was broken elsewhere than after a hyphen.</summary>
    public bool breaksWord { get; internal init; }

    /// <summary>All glyphs in their places; null if there are no glyphs.</summary>
    internal SKTextBlob? letters { get; }

    /// <summary>The bounds of some letters within one word; null if the word was cut off.</summary>
    /// <param name="start">The index of the first letter in the text.</param>
    public Rect? Find(int start, int length)
    {
        var end = 0;
        foreach (var (word, place) in words)
        {
            var begin = text.IndexOf(word.text, end, StringComparison.Ordinal);
            if (begin < 0) return null;
            end = begin + word.text.Length;
            if (start < begin || start >= end) continue;
            var before = word.text[..(start - begin)];
            var found = text[start..Math.Min(start + length, end)];
            var lineHeight = FontFace.Of(style.weight).lineHeight * style.size;
            return new(place.x + Measure(before), place.y, Measure(found), lineHeight);
        }
        return null;
    }

    private float Measure(string letters) => letters.Length == 0 ? 0 : Word.Get(letters, style.weight).width * style.size;
}
