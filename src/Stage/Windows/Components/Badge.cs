using KX;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>What a badge tells. Only rewards get a red number, so that players know that it always means something to take.</summary>
public enum BadgeKind
{
    /// <summary>Rewards that the player only has to take. The badge is a red number.</summary>
    Reward,

    /// <summary>People, messages and things that the player has. The badge is a number in a quiet colour.</summary>
    Info,

    /// <summary>Something that is new, or that the player can buy. The badge is only a dot.</summary>
    News,
}

/// <summary>A number or a dot at the corner of a button. It tells that something waits for the player behind the button.</summary>
internal sealed class Badge
{
    private const float Height = 30, DotSize = 14;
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

    public BadgeKind kind { get; set; }

    /// <summary>Whether rewards also get only a dot.</summary>
    public bool isQuiet { get; set; }

    /// <summary>What the player sees of the badge, for <see cref="WindowObject.description"/>.</summary>
    public string description => count < 1 ? "" : isDot ? " (new)" : $" ({count})";

    private bool isDot => isQuiet || kind == BadgeKind.News;

    /// <summary>Draws the badge over the upper right corner of the button.</summary>
    /// <param name="right">The right edge of the button.</param>
    public void Draw(Painter painter, float right)
    {
        if (text == null) return;
        var size = isDot ? new(DotSize, DotSize) : new Vector2(MathF.Max(Height, text.size.x + Theme.gap), Height);
        var place = new Rect(right - size.x + Theme.smallGap, -Theme.smallGap, size.x, size.y);
        painter.Fill(place, isDot ? Theme.chalk : kind == BadgeKind.Reward ? Theme.bad : Theme.hollow, size.y / 2);
        painter.Stroke(place, Theme.outline, Theme.line, size.y / 2);
        if (!isDot) painter.Draw(text, place.center - text.size / 2, Theme.chalk);
    }
}
