using Stage.Windows;
using Stage.Windows.Components;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class ConnectByPinScreen
{
    private const float Width = 620;

    private InputFieldComponent code = null!, address = null!;
    private TextComponent fault = null!;
    private ButtonComponent next = null!;

    protected override void BuildLayout(Ui ui)
    {
        (code, address) = (ui.InputField("Account|Pin", Constants.PinLength + 1), ui.InputField("Account|PinAddress"));
        (fault, next) = (ui.Text(), ui.NextButton("Account|Search"));
        fault.color = Theme.badInk;
        ui.Popup(Width, ui.Text("Account|Fetch", TextRole.Heading), ui.Text("Account|FetchText"), code, address, fault,
            ui.Centered(BackButtonComponent.Cancel(), next));
    }
}
