using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Learning;

/// <summary>Draws the links between the nodes of a graph.</summary>
internal static class GraphLinkPainter
{
    private const float Width = 9, Edge = 15, Stitch = 11;

    /// <summary>
    /// Draws a link: dashed while its first node isn't reached, pale while only the first node is reached, and golden when both are.
    /// </summary>
    public static void DrawLink(this Painter painter, Vector2 from, Vector2 to, bool isOpen, bool isReached)
    {
        if (isOpen)
        {
            painter.Line([from, to], Theme.outline, Edge);
            painter.Line([from, to], isReached ? Theme.accent : Theme.chalk, Width);
            return;
        }
        var count = (int)(Vector2.Distance(from, to) / (2 * Stitch));
        for (var i = 0; i < count; i++)
            painter.Line([Vector2.Lerp(from, to, (i + 0.25f) / count), Vector2.Lerp(from, to, (i + 0.75f) / count)], Theme.chalk.WithAlpha(0.55f),
                Width * 0.7f);
    }
}
