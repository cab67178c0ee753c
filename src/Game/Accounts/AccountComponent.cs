using System.Globalization;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Accounts;

/// <summary>The player's account, with options to move it to another device, redeem a code or delete it.</summary>
public sealed class AccountComponent : WindowComponent
{
    private const float MinCardWidth = 220, MinHalfWidth = 400;

    private readonly UserInfoComponent player = new();
    private readonly ButtonComponent number, code, help;

    public AccountComponent(UiBuilder ui)
    {
        number = ui.Button(default, "icon/copy");
        number.SetCallback(CopyNumber);
        var delete = ui.Button("Account|Delete");
        delete.SetCallback(AccountDeletion.Ask);
        var logOut = ui.Button("Account|LogOut");
        logOut.SetCallback(LogOut.Ask);
        logOut.active = ChosenServer.access != null;
        code = Card("icon/parcel", "Account|Code", () => WindowSystem.Show<PromoCodeScreen>());
        help = Card("icon/letter", "Account|Help", () => SupportContact.Ask());
        Add(ui.Panel(ui.Column(
            ui.Columns(MinHalfWidth, player, number.Align(Align.End, Align.Center)),
            ui.Columns(MinCardWidth,
                Card("icon/backpack", "Account|Leave", GetPinScreen.Open),
                Card("icon/home", "Account|Fetch", ConnectByPinScreen.Open),
                code, help),
            ui.Columns(MinHalfWidth, ui.Setting("Notifications|Invitations", new InvitationPrivacyComponent()),
                ui.Row(logOut, delete).Align(Align.End)))));
        this.Follow(Refresh, NameChanged, ExperienceChanged, AvatarChanged, AvatarBorderChanged);

        ButtonComponent Card(PictureId picture, LocalizationKey title, Action open)
        {
            var card = ui.Card(picture, title);
            card.SetCallback(open);
            return card;
        }
    }

    private static string writtenNumber => SocialUtils.player.serverUserId.ToString(CultureInfo.InvariantCulture);

    private void Refresh()
    {
        player.SetInfo(SocialUtils.player);
        number.SetText("Account|Number", writtenNumber);
        code.active = SocialUtils.player.hasCodes;
        help.active = SupportContact.isOpen;
    }

    private static void CopyNumber()
    {
        Clipboard.text = writtenNumber;
        WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Account|Copied"));
    }
}
