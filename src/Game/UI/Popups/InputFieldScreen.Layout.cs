using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.UI.Popups;

public sealed partial class InputFieldScreen
{
    protected override void BuildLayout(Ui ui)
    {
        var cancel = new BackButtonComponent { tag = Tag.Tag4 }.MinWidth(Theme.buttonWidth); // the back key cancels too
        cancel.SetIcon(default);
        ui.Popup(560, ui.Text(), ui.InputField(), ui.Centered(cancel, ui.NextButton(tag: Tag.Tag5)));
    }
}
