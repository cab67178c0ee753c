using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A text laid out in lines, ready to be drawn again and again. Get it from <see cref="Fonts"/>.</summary>
public sealed class TextBlock
{
    internal TextBlock(string text, TextStyle style, Vector2 size, SKTextBlob? letters)
    {
        this.text = text;
        this.style = style;
        this.size = size;
        this.letters = letters;
    }

    public string text { get; }
    public TextStyle style { get; }

    /// <summary>The room its lines take.</summary>
    public Vector2 size { get; }

    /// <summary>Whether a part of the text found no room and was cut.</summary>
    public bool isCut { get; internal init; }

    /// <summary>Whether a word goes on in the next line.</summary>
    public bool tearsWord { get; internal init; }

    /// <summary>All letters in their places; nothing where there are none to see.</summary>
    internal SKTextBlob? letters { get; }
}
