using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Popups;

public sealed partial class LoaderScreen
{
    protected override void BuildLayout(Ui ui) => ui.Popup(200, new WaitingComponent().Align(Align.Center));
}
