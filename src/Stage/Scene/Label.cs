using KX;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>A text on the stage, centred at the node's position.</summary>
public sealed class Label : Node
{
    private TextBlock? block;

    public string text
    {
        get;
        set => Change(ref field, value);
    } = "";

    public TextStyle style
    {
        get;
        set => Change(ref field, value);
    } = new(24);

    public Color color { get; set; } = Color.white;

    public float width => text.Length == 0 ? 0 : Layout().size.x;

    protected override void Draw(Painter painter)
    {
        if (text.Length == 0) return;
        painter.Draw(Layout(), -Layout().size / 2, color);
    }

    private TextBlock Layout() => block ??= Fonts.Layout(text, style);

    private void Change<T>(ref T field, T value)
    {
        if (Utilities.Set(ref field, value)) block = null;
    }
}
