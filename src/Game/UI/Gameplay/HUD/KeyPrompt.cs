using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.UI.Gameplay.HUD;

/// <summary>A key of the keyboard that does the same as a press on what it lies on.</summary>
internal sealed class KeyPrompt : WindowComponent
{
    private const float Side = 20, Radius = 5, Edge = 2.5f;

    private static readonly TextStyle letter = new(13, TextWeight.Black);

    private readonly TextBlock text;

    public KeyPrompt(Key key)
    {
        text = Fonts.Layout(key is >= Key.Digit0 and <= Key.Digit9 ? $"{key - Key.Digit0}" : $"{key}", letter);
        box.minimum = new(Side, Side);
        box.align = Stage.Windows.Align.Start;
    }

    protected override void Draw(Painter painter)
    {
        var cap = new Rect(0, 0, Side, Side);
        painter.Fill(cap, Theme.outline, Radius);
        painter.Fill(new(Edge / 2, Edge / 2, Side - Edge, Side - 2 * Edge), Theme.parchment, Radius - 1);
        painter.Draw(text, new((Side - text.size.x) / 2, (Side - Edge - text.size.y) / 2), Theme.ink);
    }
}
