using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class OnDisconnectScreen
{
    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(560, ui.Image("icon/warning").Size(96, 96), ui.Text("OnDisconnect|Text"));
        ui.Module(new BackgroundCloseable());
    }
}
