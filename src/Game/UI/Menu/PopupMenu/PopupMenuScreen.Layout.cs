using Stage.Windows;

namespace VL2.UI.Menu.PopupMenu;

public sealed partial class PopupMenuScreen
{
    private const float Width = 420;

    protected override void BuildLayout(Ui ui) => ui.Popup(Width, ui.NextButton("Menu|Continue"));
}
