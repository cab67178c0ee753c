using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Heroes;

/// <summary>Leads from the page of a hero to another one about them. It stands out while something waits there.</summary>
internal sealed class HeroDoorComponent : ButtonComponent
{
    public const float Width = 104;

    private const float Height = 84, IconSize = 40;

    public HeroDoorComponent(PictureId picture, LocalizationKey caption, Action open)
    {
        (layout, padding, box.minimum) = (new LineLayout(true, 0), (6, 6, 6, 12), new(Width, 0));
        this.MaxHeight(Height);
        SetIcon(picture);
        icon.Size(IconSize, IconSize);
        label.role = TextRole.Badge;
        SetText(caption);
        SetCallback(open);
    }

    /// <param name="count">So many things wait there.</param>
    public void SetNews(int count)
    {
        SetCount(count);
        SetColor(count > 0 ? Theme.good : null);
    }
}
