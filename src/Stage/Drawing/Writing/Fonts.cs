using KX;

namespace Stage.Drawing;

/// <summary>Lays out texts. Letters that the game's own font lacks come from the system's fonts.</summary>
public static class Fonts
{
    private static readonly RecentCache<(string, TextStyle, float, int, TextAlign), TextBlock> blocks = new(1000);

    /// <summary>
    /// Breaks the text into lines of at most this width, and cuts it with an ellipsis if there are too many lines. The result is cached.
    /// </summary>
    public static TextBlock Layout(string text, TextStyle style, float maxWidth = float.PositiveInfinity,
        int maxLines = int.MaxValue, TextAlign align = TextAlign.Left)
    {
        var key = (text, style, maxWidth, maxLines, align);
        if (blocks.TryGet(key, out var block)) return block;
        block = Typesetter.Set(text, style, maxWidth, Math.Max(1, maxLines), align);
        blocks.Add(key, block);
        return block;
    }

    /// <summary>
    /// Splits a text of one line into its glyphs, to animate them one by one. The glyphs keep the shapes and positions that they have in the whole
    /// text.
    /// </summary>
    /// <returns>Each glyph with its centre within the whole text.</returns>
    public static (TextBlock letter, Vector2 middle)[] SplitIntoGlyphs(string text, TextStyle style) => [.. Typesetter.SplitIntoGlyphs(text, style)];

    /// <summary>Lays out the text at the font size of its style, or smaller if it doesn't fit the room, but not below the smallest size.</summary>
    public static TextBlock Fit(string text, TextStyle style, Vector2 room, float smallest, int maxLines = int.MaxValue,
        TextAlign align = TextAlign.Left)
    {
        while (true)
        {
            var block = Layout(text, style, room.x, maxLines, align);
            if (style.size <= smallest || !block.isTruncated && !block.breaksWord && block.size.x <= room.x && block.size.y <= room.y) return block;
            style = style with { size = MathF.Max(smallest, style.size * 0.92f) };
        }
    }
}
