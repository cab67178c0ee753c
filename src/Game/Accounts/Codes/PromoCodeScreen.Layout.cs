using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class PromoCodeScreen
{
    private const float Width = 560;
    private const int LongestCode = 40;

    private InputFieldComponent inputField = null!;
    private TextComponent errorText = null!;
    private ButtonComponent activateButton = null!;

    protected override void BuildLayout(Ui ui)
    {
        (inputField, errorText, activateButton) = (ui.InputField("Code|Field", LongestCode), ui.Text(), ui.NextButton("Code|Redeem"));
        errorText.color = Theme.badInk;
        ui.Popup(Width, ui.Image("icon/parcel").Size(96, 96), ui.Text("Account|Code", TextRole.Heading), ui.Text("Code|Text"), inputField, errorText,
            ui.Centered(BackButtonComponent.Cancel(), activateButton));
    }
}
