using KX;

namespace Stage.Drawing;

public enum TextWeight { Regular, Medium, Bold, Black }

public enum TextAlign { Left, Center, Right }

/// <summary>A text's font, size and outline.</summary>
public readonly record struct TextStyle(float size, TextWeight weight = TextWeight.Medium)
{
    /// <summary>Width of the outline around every letter; none by default.</summary>
    public float outline { get; init; }

    public Color outlineColor { get; init; }
}
