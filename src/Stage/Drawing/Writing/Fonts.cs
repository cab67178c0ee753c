using KX;

namespace Stage.Drawing;

/// <summary>Lays out texts. Letters that our own font lacks come from the system's fonts.</summary>
public static class Fonts
{
    private static readonly RecentCache<(string, TextStyle, float, int, TextAlign), TextBlock> blocks = new(1000);

    /// <summary>
    /// Breaks the text into lines of at most the given width. What needs more lines than allowed is cut with an ellipsis. Repeated calls with the
    /// same arguments return the same block.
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
    /// The letters of a short text, for whoever moves each by itself. In their places they look as in the whole: many have another shape or distance
    /// beside others than alone.
    /// </summary>
    /// <returns>The letters one by one, each with its middle in a block of the whole text.</returns>
    public static (TextBlock letter, Vector2 middle)[] Spell(string text, TextStyle style) => [.. Typesetter.Spell(text, style)];

    /// <summary>The text in its style's size, or in the largest one from there down to the smallest in which the room holds it.</summary>
    public static TextBlock Fit(string text, TextStyle style, Vector2 room, float smallest, int maxLines = int.MaxValue,
        TextAlign align = TextAlign.Left)
    {
        while (true)
        {
            var block = Layout(text, style, room.x, maxLines, align);
            if (style.size <= smallest || !block.isCut && !block.tearsWord && block.size.x <= room.x && block.size.y <= room.y) return block;
            style = style with { size = MathF.Max(smallest, style.size * 0.92f) };
        }
    }
}
