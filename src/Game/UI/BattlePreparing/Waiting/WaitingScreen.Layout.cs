using Stage.Windows;

namespace VL2.UI.BattlePreparing.Waiting;

public sealed partial class WaitingScreen
{
    protected override void BuildLayout(Ui ui) => ui.Page(default, ui.Column());
}
