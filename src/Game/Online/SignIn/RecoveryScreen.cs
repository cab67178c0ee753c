using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Online;

/// <summary>
/// Signs in players who have forgotten their password, and sets a new password. They need a code word from the operator of the server.
/// </summary>
public sealed class RecoveryScreen : Container
{
    private const float Width = 620;

    private InputFieldComponent userName = null!, word = null!, next = null!, again = null!;
    private TextComponent errorText = null!;
    private ButtonComponent enter = null!;

    private string known = "";
    private Action<string, string?> onEntered = null!;

    /// <param name="known">The initial text of the input field for the player's name.</param>
    /// <param name="onEntered">Called after the sign-in, with the player's name and the token.</param>
    public void OnParametersPass(string known, Action<string, string?> onEntered) => (this.known, this.onEntered) = (known, onEntered);

    public override WindowObject GetNavigationDefault() => userName;

    public override void OnInit()
    {
        base.OnInit();
        userName.text = known;
        errorText.active = false;
        userName.Submitted += () => WindowInput.Select(word);
        word.Submitted += () => WindowInput.Select(next);
        next.Submitted += () => WindowInput.Select(again);
        again.Submitted += () => enter.OnClick();
        enter.SetCallback(Enter);
    }

    /// <summary>Selects an input field, so that the player can type at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(userName.text == "" ? userName : word);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        errorText = ui.Text();
        errorText.color = Theme.badInk;
        (next, again) = (ui.InputField("Recovery|New"), ui.InputField("Recovery|Again"));
        next.isSecret = again.isSecret = true;
        ui.Popup(Width, ui.Text("Recovery|Title", TextRole.Heading), ui.Text("Recovery|Text"), userName = ui.InputField("Login|Name"),
            word = ui.InputField("Recovery|Word"), next, again, errorText,
            ui.Centered(BackButtonComponent.Cancel(), enter = ui.NextButton("Login|Enter")).Margin((0, Theme.smallGap, 0, 0)));
    }

    private void Enter()
    {
        if (ChangePasswordComponent.FindError(next.text, again.text) is { } wrong)
        {
            ShowError(wrong);
            return;
        }
        enter.SetDisabled();
        NetworkManager.RecoverAccount(userName.text, word.text, next.text, response =>
        {
            enter.SetEnabled();
            if (response.error is { } error) ShowError(error.GetLocalizationKey());
            else Hide(() => onEntered(userName.text, response.data?.token));
        });
    }

    private void ShowError(LocalizationKey key)
    {
        errorText.SetText(key);
        errorText.active = true;
    }
}
