using Stage.Windows;
using VL2.UI.Components;

namespace VL2.UI.Popups;

public sealed partial class InputFieldScreen
{
    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(560, textComponent = ui.Text(), inputFieldComponent = ui.InputField(), ui.Centered(otherButton = ui.Button()),
            ui.Centered(cancelButton = BackButtonComponent.Cancel(), okButton = ui.NextButton()));
    }
}
