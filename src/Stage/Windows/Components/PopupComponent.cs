using KX;
using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A dialog: a sheet on a wooden panel. Content that is too long scrolls, except for the buttons at its end.</summary>
public sealed class PopupComponent : ModalComponent
{
    /// <summary>
    /// The scale to which content can shrink on a low screen before it scrolls. The text is still easy to read, because a screen is only low if the
    /// player has chosen a large interface.
    /// </summary>
    private const float MinScale = 0.75f;

    private readonly PanelComponent sheet;
    private readonly ScrollComponent scroll;

    public PopupComponent(float width, WindowObject content) : base(width)
    {
        sheet = board.Add(new PanelComponent { layout = LineLayout.Column(Theme.gap) });
        scroll = sheet.Add(new ScrollComponent(content) { shrinksToFit = true }.Grow());
        if (content.Children is [_, .., WindowObject last] && HoldsOnlyButtons(last)) sheet.Add(last);
        foreach (var text in content.Children.OfType<TextComponent>()) text.textAlign = TextAlign.Center;
    }

    public override void Arrange(Rect place)
    {
        var isLow = WindowSystem.isScreenLow;
        padding = isLow ? Theme.smallGap : Theme.screenMargin;
        board.Padding(isLow ? (10, 10, 10, 18) : (16, 16, 16, 25));
        sheet.Padding(isLow ? Theme.gap : Theme.panelPadding);
        scroll.minScale = isLow ? MinScale : 1;
        base.Arrange(place);
    }

    private static bool HoldsOnlyButtons(WindowObject part)
        => part is ButtonComponent || (part is Group { Children.Count: > 0 } && part.Children.All(button => button is ButtonComponent));
}
