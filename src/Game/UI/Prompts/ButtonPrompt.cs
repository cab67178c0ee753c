/*
 * Measures and draws a prompt as a line of button pictures followed by the caption. Both methods
 * advance by the same widths and gaps, so a change to one has to be made in the other, or
 * neighbouring prompts overlap.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;

namespace VL2.UI.Prompts;

/// <summary>The current function of one or more gamepad buttons.</summary>
internal readonly record struct ButtonPrompt(LocalizationKey caption, params PadButton[] buttons)
{
    private const float Gap = 5;

    private static readonly TextStyle style = new(16, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };

    /// <summary>The gamepad whose buttons are shown; null for any.</summary>
    public Pad? pad { get; init; }

    private PadLabels labels => (pad ?? Pad.any).labels;

    public string text => Localization.Get(caption);

    public float Measure(float height)
    {
        var width = Fonts.Layout(text, style).size.x;
        // The last picture has a gap too, before the caption. Two square pictures of height 24 add
        // 2 * (24 + 5) = 58.
        foreach (var button in buttons) width += PadButtonPicture.Measure(button, height, labels) + Gap;
        return width;
    }

    /// <param name="left">The centre of the prompt's left edge.</param>
    public void Draw(Painter painter, Vector2 left, float height)
    {
        foreach (var button in buttons)
        {
            var width = PadButtonPicture.Measure(button, height, labels);
            // The picture is placed by its centre, hence half its width.
            PadButtonPicture.Draw(painter, button, left + new Vector2(width / 2, 0), height, labels);
            left.x += width + Gap;
        }
        var words = Fonts.Layout(text, style);
        painter.Draw(words, left - new Vector2(0, words.size.y / 2), Theme.chalk);
    }
}
