using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;
using static VL2.Online.InternalErrorScreen;

namespace VL2.Online;

/// <summary>
/// Asks for a name and a password on servers that require them. New players have to confirm that they are new, and are registered when they sign in.
/// The result is a <see cref="Choice"/>, where <see cref="Choice.TryAgain"/> means that the player is signed in.
/// </summary>
public sealed class LoginScreen : Container
{
    private const float Width = 700;

    private static readonly ConfirmationPopupSourceInfo newcomer = new()
    {
        header = "UnknownName|Question", text = "UnknownName|Text", buttonOk = "UnknownName|Yes", buttonCancel = "UnknownName|No",
    };

    private InputFieldComponent userName = null!, password = null!;
    private TextComponent errorText = null!;
    private ButtonComponent enter = null!;
    private ButtonComponent quit = null!, playOn = null!, home = null!, forgotten = null!;

    public override WindowObject GetNavigationDefault() => userName;

    public override void OnInit()
    {
        base.OnInit();
        userName.text = ChosenServer.userName;
        errorText.active = false;
        userName.Submitted += () => WindowInput.Select(password);
        password.Submitted += () => enter.OnClick();
        enter.SetCallback(() => Enter(isNewcomer: false));
        forgotten.SetCallback(() => WindowSystem.Show<RecoveryScreen>(screen => screen.OnParametersPass(userName.text, Keep)));
        quit.SetCallback(() => HideAndEnd((int)Choice.Quit));
        playOn.SetCallback(() => HideAndEnd((int)Choice.PlayOn));
        // Without an account, somebody else's server has nothing for the player offline: no heroes, no gold and no battles.
        home.active = ChosenServer.address != null;
        playOn.active = !home.active;
        home.SetCallback(EmbeddedServerFallback.RestartAtHome);
    }

    /// <summary>Selects an input field, so that the player can type at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(userName.text == "" ? userName : password);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        errorText = ui.Text();
        errorText.color = Theme.badInk;
        password = ui.InputField("Login|Password");
        password.isSecret = true;
        ui.Popup(Width, ui.Text("Login|Title", TextRole.Heading), ui.Text("Login|Text"), userName = ui.InputField("Login|Name"),
            ui.Row(password.Grow().Align(Align.Stretch, Align.Center), forgotten = ui.Button("Login|Forgotten")), errorText,
            ui.Setting("Server|Title", new ServerButtonComponent()),
            ui.Centered(quit = ui.Button("Problem|Quit"), playOn = ui.Button("Problem|PlayOn"), home = ui.Button("Server|PlayHere"),
                enter = ui.NextButton("Login|Enter"))
                .Margin((0, Theme.smallGap, 0, 0)));
    }

    private void Enter(bool isNewcomer)
    {
        enter.SetDisabled();
        NetworkManager.Auth(userName.text, password.text, isNewcomer, response =>
        {
            enter.SetEnabled();
            errorText.active = false;
            if (response.error is { key: nameof(ErrorKey.UnknownName) })
                ConfirmNewPlayer(userName.text, () => Enter(isNewcomer: true), () => WindowInput.Select(userName));
            else if (response.error is { } error) ShowError(error);
            else Keep(userName.text, response.data?.token);
        });
    }

    /// <summary>
    /// Asks whether the player is new, because the server doesn't know their name. Without this question, players who have mistyped their name would
    /// get a new account, and think that their progress is lost.
    /// </summary>
    internal static void ConfirmNewPlayer(string name, Action onYes, Action onNo) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [name.Trim()];
        popup.OnParametersPass(newcomer, onYes, onNo);
    });

    private void ShowError(Error error)
    {
        errorText.SetText(error.GetLocalizationKey());
        errorText.active = true;
    }

    private void Keep(string name, string? token)
    {
        (ChosenServer.access, ChosenServer.userName) = (token, name.Trim());
        HideAndEnd((int)Choice.TryAgain);
    }
}
