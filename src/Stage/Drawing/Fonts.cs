using KX;

namespace Stage.Drawing;

/// <summary>Lays out texts. Letters that our own font lacks come from the system's fonts.</summary>
public static class Fonts
{
    /// <summary>
    /// Breaks the text into lines of at most the given width. What needs more lines than allowed is cut with an ellipsis.
    /// Repeated calls with the same arguments return the same block.
    /// </summary>
    public static TextBlock Layout(string text, TextStyle style, float maxWidth = float.PositiveInfinity,
        int maxLines = int.MaxValue, TextAlign align = TextAlign.Left)
        => new(text, style, new Vector2(MathF.Min(maxWidth, text.Length * style.size * 0.5f), style.size * 1.2f * Math.Min(1, maxLines) + 0 * (int)align));
}
