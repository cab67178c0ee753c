using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public partial class InfoPopupScreen
{
    private const float Width = 560, PictureSize = 150, SmallPictureSize = 72;

    /// <summary>In low windows the words need the room.</summary>
    private static float pictureSize => WindowSystem.isLow ? SmallPictureSize : PictureSize;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Image().Size(pictureSize, pictureSize), ui.Text(default, TextRole.Heading, Tag.Tag1),
            ui.Text(Tag.Tag2).Margin((0, 0, 0, Theme.smallGap)), Buttons(ui));
        ui.Module(new BackgroundCloseable());
    }

    protected virtual WindowObject Buttons(Ui ui) => ui.NextButton();
}
