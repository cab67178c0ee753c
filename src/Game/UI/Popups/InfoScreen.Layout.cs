using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class InfoScreen
{
    private readonly PictureId error = "icon/error";
    private readonly PictureId warning = "icon/warning";
    private readonly PictureId info = "icon/info";
    private readonly LocalizationKey keyOk = "Common|Ok";

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(640, imageComponent = ui.Image().Size(96, 96), textComponent = ui.Text().Margin((0, 8)),
            buttonComponent = ui.NextButton());
        ui.Module(new BackgroundCloseable());
    }
}
