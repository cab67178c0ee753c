using KX;

namespace Stage.Drawing;

public enum TextWeight { Regular, Medium, Bold, Black }

public enum TextAlign { Left, Center, Right }

/// <summary>How a text looks. Equal styles share their fonts.</summary>
public readonly record struct TextStyle(float size, TextWeight weight = TextWeight.Medium)
{
    /// <summary>Width of a dark line around every letter; none by default.</summary>
    public float outline { get; init; }

    public Color outlineColor { get; init; }
}
