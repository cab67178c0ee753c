using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Accounts;

/// <summary>Lets the player change their name. The server validates the name and determines the price.</summary>
public sealed class UsernameScreen : Container
{
    private const int LongestName = 20;

    private InputFieldComponent field = null!;
    private TextComponent errorText = null!;
    private CostButtonComponent saveButton = null!;

    public UsernameScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // names are stored on the server

    /// <summary>What another name costs the player; empty if it is free.</summary>
    public static CostTO[] price => new CostResources(gold: 0, gems: profile.renameCost).ToCostArray();

    private static LocalProfile profile => SocialUtils.player;

    public override WindowObject GetNavigationDefault() => field;

    public override void OnInit()
    {
        base.OnInit();
        field.text = profile.userName;
        field.Changed += _ => AllowSaving();
        field.Submitted += () => saveButton.OnClick();
        saveButton.SetCallback(Save);
        saveButton.SetInfo(price);
        if (saveButton.cost.Length == 0) saveButton.SetText("Common|Ok");
        AllowSaving();
    }

    /// <summary>Selects the name in the input field, so that the player can type a new one immediately.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState != ActiveState.Active) return;
        WindowInput.Select(field);
        field.SelectText();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        errorText = ui.Text();
        errorText.color = Theme.badInk;
        var entry = ui.Text();
        entry.SetText("Name|Entry", ChosenServer.userName);
        entry.active = ChosenServer.access != null;
        ui.Popup(560, ui.Text("Name|Question", TextRole.Heading), field = ui.InputField(maxLength: LongestName), entry, errorText,
            ui.Centered(BackButtonComponent.Cancel(), saveButton = new CostButtonComponent { kind = ButtonKind.Next }.MinWidth(Theme.buttonWidth)));
    }

    private void Save() => new Purchase<ProfileNameResponseTO>(saveButton)
    {
        request = callback => NetworkManager.SaveName(field.text, silent: false, callback),
        explain = ShowError,
    }.Start(isSaved =>
    {
        if (!isSaved) return;
        DefaultName.Remember(field.text);
        Hide();
    });

    private void ShowError(Error error)
    {
        errorText.SetText(error.GetLocalizationKey());
        errorText.active = true;
    }

    private void AllowSaving()
    {
        errorText.active = false;
        saveButton.SetEnabledState(field.text != profile.userName);
    }
}
