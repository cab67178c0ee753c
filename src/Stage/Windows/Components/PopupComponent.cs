using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A sheet on a board. Where the screen is too small for it, its content scrolls.</summary>
public sealed class PopupComponent : ModalComponent
{
    public PopupComponent(float width, WindowObject content) : base(width)
    {
        var sheet = board.Add(new PanelComponent()).Padding(Theme.panelPadding);
        sheet.Add(new ScrollComponent(content));
        foreach (var text in content.Children.OfType<TextComponent>()) text.textAlign = TextAlign.Center;
    }
}
