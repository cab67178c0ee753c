using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public partial class InfoPopupScreen
{
    private const float Width = 560, PictureSize = 150, SmallPictureSize = 72;

    /// <summary>The size of the picture. In low windows the words need the room.</summary>
    private static float pictureSize => WindowSystem.isLow ? SmallPictureSize : PictureSize;

    private TextComponent header = null!, text = null!;
    private ImageComponent image = null!;

    /// <summary>The button that ends the window.</summary>
    protected ButtonComponent next { get; set; } = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, image = ui.Image().Size(pictureSize, pictureSize), header = ui.Text(default, TextRole.Heading),
            text = ui.Text().Margin((0, 0, 0, Theme.smallGap)), Buttons(ui));
        ui.Module(new BackgroundCloseable());
    }

    protected virtual WindowObject Buttons(Ui ui) => next = ui.NextButton();
}
