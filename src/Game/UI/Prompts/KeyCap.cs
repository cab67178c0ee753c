using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.UI.Prompts;

/// <summary>A small picture of a key or button with its label.</summary>
internal static class KeyCap
{
    private const float Edge = 2.5f, Radius = 0.25f, Room = 0.5f;

    /// <summary>The width of a key with this height.</summary>
    public static float Measure(string text, float height) => MathF.Max(height, Write(text, height).size.x + height * Room);

    public static void Draw(Painter painter, string text, Vector2 center, float height)
    {
        var middle = DrawEmpty(painter, center, new(Measure(text, height), height), height * Radius);
        var letters = Write(text, height);
        painter.Draw(letters, middle - letters.size / 2, Theme.ink);
    }

    /// <returns>The centre of the key's surface, where a label can be drawn.</returns>
    public static Vector2 DrawEmpty(Painter painter, Vector2 center, Vector2 size, float radius)
    {
        var frame = new Rect(center.x - size.x / 2, center.y - size.y / 2, size.x, size.y);
        painter.Fill(frame, Theme.outline, radius);
        painter.Fill(new(frame.x + Edge / 2, frame.y + Edge / 2, frame.width - Edge, frame.height - 2 * Edge), Theme.parchment, radius - 1);
        return center - new Vector2(0, Edge / 2);
    }

    private static TextBlock Write(string text, float height) => Fonts.Layout(text, new TextStyle(height * 0.6f, TextWeight.Black));
}
