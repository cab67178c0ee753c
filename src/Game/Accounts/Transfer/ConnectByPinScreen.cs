using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>
/// Brings the player's account from another device to this one. The player enters the code that the other device shows. If this device uses the local
/// server, the address of the other device is needed as well.
/// </summary>
public sealed class ConnectByPinScreen : Container
{
    private const float Width = 620;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Account|Found", text = "Account|FoundText", buttonOk = "Account|Come", buttonCancel = "Common|Cancel",
    };

    /// <summary>
    /// The secret with which this device signs in after the transfer. All attempts send the same secret, so that the server recognises a repeated
    /// request.
    /// </summary>
    private readonly string secret = DeviceSecret.Make();
    private InputFieldComponent code = null!, address = null!;
    private TextComponent errorText = null!;
    private ButtonComponent next = null!;

    public ConnectByPinScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false;

    private string? server => address.active ? ChosenServer.ReadWritten(address.text)?.ToString() : null;

    /// <summary>Opens the window. Players with a password are told to sign in with that instead.</summary>
    public static void Open()
    {
        if (ChosenServer.access != null) WindowSystem.Show<InfoScreen>(box => box.OnParametersPass("Errors|UsePassword"));
        else WindowSystem.Show<ConnectByPinScreen>();
    }

    public override WindowObject GetNavigationDefault() => code;

    public override void OnInit()
    {
        base.OnInit();
        address.active = ChosenServer.address == null;
        code.Changed += _ => AllowSearch();
        address.Changed += _ => AllowSearch();
        code.Submitted += () => WindowInput.Select(address.active ? address : next);
        address.Submitted += () => next.OnClick();
        next.SetCallback(Search);
        AllowSearch();
    }

    /// <summary>Focuses the input field for the code immediately.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(code);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        code = ui.InputField("Account|Pin", Constants.PinLength + 1);
        address = ui.InputField("Account|PinAddress");
        errorText = ui.Text();
        next = ui.NextButton("Account|Search");
        errorText.color = Theme.badInk;
        ui.Popup(Width, ui.Text("Account|Fetch", TextRole.Heading), ui.Text("Account|FetchText"), code, address, errorText,
            ui.Centered(BackButtonComponent.Cancel(), next));
    }

    private void AllowSearch()
    {
        errorText.active = false;
        next.SetEnabledState(code.text.Count(char.IsLetterOrDigit) == Constants.PinLength && (!address.active || server != null));
    }

    private void Search()
    {
        Loader.Show();
        NetworkManager.PrepareConnectByPin(code.text, server, response => Loader.Hide(() =>
        {
            if (response.error is { } error) ShowError(error.GetLocalizationKey());
            else if (response.data is { ticket: { } ticket, profiles: [var found, ..] }) Ask(found, () => Fetch(ticket));
            else if (response.data is { triesLeft: > 0 and var left }) ShowError("Account|WrongPin", left);
            else ShowError("Account|NoTries");
        }));
    }

    internal static void Ask(ProfileLinkResponseTO.Profile found, Action fetch) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        var player = SocialUtils.player;
        popup.textParameters = [found.name, ExperienceLevels.GetLevelFromExperience(found.exp), found.rating, player.userName, player.level];
        popup.OnParametersPass(question, fetch);
    });

    private void Fetch(string ticket)
    {
        Loader.Show();
        NetworkManager.CompleteConnectByPin(ticket, server, secret, response =>
        {
            if (response.error is { } error) Loader.Hide(() => ShowError(error.GetLocalizationKey()));
            else NetworkManager.RemoveFromDevice(_ => Enter());
        });
    }

    private void Enter()
    {
        DeviceSecret.Set(secret);
        // on another server, the local player's replays stay
        GameManager.FullRestart(ChosenServer.address == null ? LocalAccountCleanup.DeleteReplays : null);
    }

    private void ShowError(LocalizationKey text, params object[] parameters)
    {
        errorText.SetText(text, parameters);
        errorText.active = true;
    }
}
