/*
 * Builds a popup with a heading, three scrollable rows of picture and text, and an OK button,
 * which hides the popup and is also its default navigation target.
 */
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI;

namespace VL2.User;

/// <summary>Tells parents about the battles and chats in the game, and that nothing costs money.</summary>
public sealed class AgeRatingsNoticePopupScreen : Container
{
    private const float Width = 640, PictureSize = 44;

    /// <summary>
    /// Assigned in the middle of the popup expression in BuildLayout and null before that, so the
    /// callback can only be set after that expression.
    /// </summary>
    private ButtonComponent ok = null!;

    public override WindowObject GetNavigationDefault() => ok;

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Parents|Title", TextRole.Heading),
            ui.Scroll(Line("icon/sword", "Parents|Battles"), Line("icon/chat", "Parents|Talk"), Line("icon/coin", "Parents|Money")),
            ui.Centered(ok = ui.Button("Common|Ok").MinWidth(Theme.buttonWidth)));
        ok.SetCallback(() => Hide());
        ui.Module(new BackgroundCloseable());

        Group Line(PictureId picture, LocalizationKey text) => ui.Row(ui.Image(picture).Size(PictureSize, PictureSize),
            ui.Text(text).Grow().Align(Align.Stretch, Align.Center));
    }
}
