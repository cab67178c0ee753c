/*
 * Builds a window for a user name, a recovery word and a new secret typed twice, and keeps its
 * controls in fields for the rest of the class.
 */
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Online;

public sealed partial class RecoveryScreen
{
    private const float Width = 620;

    protected override void BuildLayout(Ui ui)
    {
        fault = ui.Text();
        fault.color = Theme.badInk;
        (next, again) = (ui.InputField("Recovery|New"), ui.InputField("Recovery|Again"));
        next.isSecret = again.isSecret = true;
        // userName, word and enter are assigned inside this argument list, so they aren't set
        // before this call.
        ui.Popup(Width, ui.Text("Recovery|Title", TextRole.Heading), ui.Text("Recovery|Text"), userName = ui.InputField("Login|Name"),
            word = ui.InputField("Recovery|Word"), next, again, fault,
            ui.Centered(BackButtonComponent.Cancel(), enter = ui.NextButton("Login|Enter")).Margin((0, Theme.smallGap, 0, 0)));
    }
}
