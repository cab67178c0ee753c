using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Heroes;

/// <summary>A button on a hero's page that leads to a related page. Its number counts what is new or available there.</summary>
internal sealed class HeroPageButtonComponent : ButtonComponent
{
    public const float Width = 104;

    private const float MinHeight = 76, Height = 84, IconSize = 40;

    private WindowComponent? next;

    public HeroPageButtonComponent(PictureId picture, LocalizationKey caption, Action open)
    {
        layout = LineLayout.Column(0);
        padding = (6, 4, 6, 10);
        box.minimum = new(Width, MinHeight);
        this.MaxHeight(Height);
        SetIcon(picture);
        icon.Size(IconSize, IconSize);
        label.role = TextRole.Badge;
        SetText(caption);
        SetCallback(open);
    }

    /// <summary>Replaces the icon with a preview, while the preview is active.</summary>
    public void ShowNext(WindowComponent next)
    {
        this.next = next;
        Insert(0, next);
    }

    /// <param name="count">The number of new or available things on the page.</param>
    public void SetBadge(int count)
    {
        SetCount(count);
        SetColor(count > 0 ? Theme.good : null);
        icon.active = next?.active != true;
        next?.Align(count > 0 ? Align.Start : Align.Center); // leaves room for the number
    }
}
