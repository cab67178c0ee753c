using KX;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>A number at the corner of a button. It tells how many things wait for the player behind the button, such as rewards to collect.</summary>
internal sealed class Badge
{
    private const float Height = 30;
    private const int MaxShown = 99;

    private TextBlock? text;

    /// <summary>Below 1 the badge is hidden.</summary>
    public int count
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            text = value < 1 ? null : Fonts.Layout(value > MaxShown ? $"{MaxShown}+" : $"{value}", Theme.badge, float.PositiveInfinity);
        }
    }

    /// <summary>Draws the badge over the upper right corner of the button.</summary>
    /// <param name="right">The right edge of the button.</param>
    public void Draw(Painter painter, float right)
    {
        if (text == null) return;
        var width = MathF.Max(Height, text.size.x + Theme.gap);
        var place = new Rect(right - width + Theme.smallGap, -Theme.smallGap, width, Height);
        painter.Fill(place, Theme.bad, Height / 2);
        painter.Stroke(place, Theme.outline, Theme.line, Height / 2);
        painter.Draw(text, place.center - text.size / 2, Theme.chalk);
    }
}
