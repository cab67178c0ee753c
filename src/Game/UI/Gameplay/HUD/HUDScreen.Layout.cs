using Stage.Windows;

namespace VL2.UI.Gameplay.HUD;

public sealed partial class HUDScreen
{
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Column());
}
