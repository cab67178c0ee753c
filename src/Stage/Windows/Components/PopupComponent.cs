using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A sheet on a board. Where the screen is too small for it, its content scrolls, but for the buttons at its end.</summary>
public sealed class PopupComponent : ModalComponent
{
    public PopupComponent(float width, WindowObject content) : base(width)
    {
        var sheet = board.Add(new PanelComponent { layout = new LineLayout(true, Theme.gap) }).Padding(Theme.panelPadding);
        sheet.Add(new ScrollComponent(content).Grow());
        if (content.Children is [_, .., WindowObject last] && HoldsOnlyButtons(last)) sheet.Add(last);
        foreach (var text in content.Children.OfType<TextComponent>()) text.textAlign = TextAlign.Center;
    }

    private static bool HoldsOnlyButtons(WindowObject part)
        => part is ButtonComponent || (part is Group { Children.Count: > 0 } && part.Children.All(button => button is ButtonComponent));
}
