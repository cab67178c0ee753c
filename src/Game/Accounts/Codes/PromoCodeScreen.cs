using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Accounts;

/// <summary>Redeems a promo code.</summary>
public sealed class PromoCodeScreen : Container
{
    private const float Width = 560;
    private const int LongestCode = 40;

    private InputFieldComponent inputField = null!;
    private TextComponent errorText = null!;
    private ButtonComponent activateButton = null!;

    public PromoCodeScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false;

    public override WindowObject GetNavigationDefault() => inputField;

    public override void OnInit()
    {
        base.OnInit();
        inputField.Changed += _ => AllowRedeeming();
        inputField.Submitted += () => activateButton.OnClick();
        activateButton.SetCallback(Redeem);
        WhileShown(() => WindowInput.PointerDown += OnPress, () => WindowInput.PointerDown -= OnPress);
        AllowRedeeming();
    }

    /// <summary>Selects the input field, so that the player can type at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(inputField);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        inputField = ui.InputField("Code|Field", LongestCode);
        errorText = ui.Text();
        activateButton = ui.NextButton("Code|Redeem");
        errorText.color = Theme.badInk;
        ui.Popup(Width, ui.Image("icon/parcel").Size(96, 96), ui.Text("Account|Code", TextRole.Heading), ui.Text("Code|Text"), inputField, errorText,
            ui.Centered(BackButtonComponent.Cancel(), activateButton));
    }

    private void Redeem() => new Claim<ActivatePromoCodeResponseTO>(activateButton)
    {
        request = callback => NetworkManager.ActivatePromoCode(inputField.text, callback),
        drops = data => [data.drop],
        explain = ShowError,
    }.Start(hasWorked =>
    {
        if (hasWorked) Hide();
    });

    private void ShowError(Error error)
    {
        errorText.SetText(error.GetLocalizationKey());
        errorText.active = true;
        inputField.color = Theme.badInk;
    }

    /// <summary>Hides the error message when the player clicks or taps anywhere.</summary>
    private void OnPress(PointerEvent press) => AllowRedeeming();

    private void AllowRedeeming()
    {
        errorText.active = false;
        inputField.color = Theme.ink;
        activateButton.SetEnabledState(inputField.text.Trim() != "");
    }
}
