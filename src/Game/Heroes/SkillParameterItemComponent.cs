using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Heroes;

/// <summary>A row with a name, the current value, and the value at the next level.</summary>
public sealed class SkillParameterItemComponent : WindowComponent
{
    private const float ArrowSize = 16;

    private readonly TextComponent caption = new(), now = new() { role = TextRole.Strong },
        next = new() { role = TextRole.Strong, color = Theme.goodInk };
    private readonly ImageComponent arrow = new() { picture = "icon/arrow" };

    public SkillParameterItemComponent()
    {
        layout = LineLayout.Row(Theme.smallGap, Align.Center);
        Add(caption.Grow());
        Add(now);
        Add(arrow.Size(ArrowSize, ArrowSize).Align(Align.Center));
        Add(next);
    }

    /// <summary>Whether a smaller font is used.</summary>
    public bool isSmall
    {
        get => caption.role == TextRole.Small;
        set
        {
            if (isSmall == value) return;
            caption.role = value ? TextRole.Small : TextRole.Body;
            now.role = next.role = value ? TextRole.Small : TextRole.Strong;
        }
    }

    /// <param name="next">The text after the arrow, such as the value at the next level; null if there is none.</param>
    public void SetInfo(LocalizationKey caption, string now, string? next)
    {
        this.caption.SetText(caption);
        this.now.SetValue(now);
        arrow.active = this.next.active = next != null && next != now;
        this.next.SetValue(next);
    }

    /// <param name="format">The format of the numbers, such as "+{0:0.0}%".</param>
    /// <param name="countUp">Whether the change is animated.</param>
    public void SetInfo(LocalizationKey caption, double now, double? next, string format, bool countUp)
    {
        this.caption.SetText(caption);
        this.now.SetValue(now, format, countUp);
        arrow.active = this.next.active = next != null;
        if (next is { } then) this.next.SetValue(then, format);
    }
}
