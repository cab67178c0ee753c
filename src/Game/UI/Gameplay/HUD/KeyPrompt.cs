using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.UI.Gameplay.HUD;

/// <summary>A key of the keyboard that does the same as a press on what it lies on.</summary>
internal sealed class KeyPrompt : WindowComponent
{
    private const float Side = 20, Radius = 5, Edge = 2.5f, Room = 10;

    private static readonly TextStyle letter = new(13, TextWeight.Black);

    private readonly TextBlock text;

    public KeyPrompt(Key key)
    {
        text = Fonts.Layout(NameOf(key), letter);
        box.minimum = new(MathF.Max(Side, text.size.x + Room), Side);
        box.align = Stage.Windows.Align.Start;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(rect, Theme.outline, Radius);
        painter.Fill(new(Edge / 2, Edge / 2, size.x - Edge, size.y - 2 * Edge), Theme.parchment, Radius - 1);
        painter.Draw(text, new((size.x - text.size.x) / 2, (size.y - Edge - text.size.y) / 2), Theme.ink);
    }

    private static string NameOf(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        Key.Escape => "Esc",
        _ => $"{key}",
    };
}
