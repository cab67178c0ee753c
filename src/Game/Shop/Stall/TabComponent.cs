using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Shop;

/// <summary>Leads to a section, and counts what is free there.</summary>
internal sealed class TabComponent : ButtonComponent
{
    private const float Widest = 112, Narrowest = 84, Height = 66;

    public TabComponent()
    {
        (layout, padding) = (new LineLayout(true, 0, Align.Center), (4, 2, 4, 10));
        label.Margin((1, 0)).role = TextRole.Badge;
        Fit(Widest);
    }

    public bool isSelected
    {
        get => kind == ButtonKind.Card;
        set => kind = value ? ButtonKind.Card : ButtonKind.Quiet;
    }

    /// <summary>Shrinks as far as its words can still be read. Where not all find room even so, they are scrolled in their full size.</summary>
    public void Fit(float room) => this.Size(room < Narrowest ? Widest : MathF.Min(room, Widest), Height);

    public void SetInfo(ShopSection section, int free)
    {
        SetIcon(section.icon);
        SetText(section.title);
        SetCount(free);
    }
}
