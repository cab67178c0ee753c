using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.UI.Popups;

public sealed partial class InputFieldScreen
{
    protected override void BuildLayout(Ui ui)
    {
        cancelButton = new BackButtonComponent().MinWidth(Theme.buttonWidth); // the back key cancels too
        cancelButton.SetIcon(default);
        ui.Popup(560, textComponent = ui.Text(), inputFieldComponent = ui.InputField(), ui.Centered(otherButton = ui.Button()),
            ui.Centered(cancelButton, okButton = ui.NextButton()));
    }
}
