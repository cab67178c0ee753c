using Stage.Windows;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Accounts;

/// <summary>Lets the player choose their name. The server judges it, and says what the next one costs.</summary>
public sealed partial class UsernameScreen : Container
{
    private InputFieldComponent field = null!;
    private TextComponent fault = null!;
    private PriceButtonComponent saveButton = null!;

    private static LocalProfile profile => SocialUtils.GetActive().GetLocalProfile(0);

    public override WindowObject GetNavigationDefault() => field;

    public override void OnInit()
    {
        base.OnInit();
        field = Get<InputFieldComponent>()!;
        fault = Get<TextComponent>(Tag.Tag2)!;
        saveButton = Get<PriceButtonComponent>(Tag.Tag6)!;
        field.text = profile.userName;
        field.Changed += _ => Wait(false);
        field.Submitted += () => saveButton.OnClick();
        saveButton.SetCallback(Save);
        if (profile.renameCost > 0) saveButton.SetPrice("icon/gem", profile.renameCost, profile.resources.gems >= profile.renameCost);
        else saveButton.SetText("Common|Ok");
        Wait(false);
    }

    /// <summary>The player can write at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState != ActiveState.Active) return;
        WindowSystem.Select(field);
        field.SelectText();
    }

    private void Save()
    {
        Wait(true);
        profile.Change<ProfileNameResponseTO>(
            answer => NetworkManager.SaveName(field.text, silent: false, answer), ProfileRequestMask.Resources | ProfileRequestMask.RenamePrice, Hear);
    }

    private void Hear(ResponseData<ProfileNameResponseTO> answer)
    {
        if (!isOnScreen) return;
        if (answer.error is { } error) Refuse(error);
        else Hide();
    }

    private void Refuse(Error error)
    {
        Wait(false);
        fault.SetText(error.GetLocalizationKey());
        fault.active = true;
    }

    private void Wait(bool isWaiting)
    {
        fault.active = false;
        field.interactable = !isWaiting;
        saveButton.SetEnabledState(!isWaiting && field.text != profile.userName);
    }
}
