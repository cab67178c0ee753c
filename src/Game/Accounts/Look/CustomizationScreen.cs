using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Matches;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Accounts;

/// <summary>Lets the player change their name, picture, border and icon.</summary>
public sealed class CustomizationScreen : Container
{
    private const float Width = 900, ColumnWidth = 380;

    private UserInfoComponent userInfo = null!;
    private CustomizationListComponent avatars = null!, avatarBorders = null!, customIcons = null!;
    private ButtonComponent changeName = null!, moreBorders = null!;

    public CustomizationScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // names and looks are stored on the server

    private static LocalProfile profile => SocialUtils.player;

    public override WindowObject? GetNavigationDefault() => avatars.FindInChildren<CustomizationItemComponent>(item => item.isEquipped);

    public override void OnInit()
    {
        base.OnInit();
        changeName.SetCallback(() => WindowSystem.Show<UsernameScreen>());
        moreBorders.active = AvatarsShopScreen.isOpen;
        moreBorders.SetCallback(() => WindowSystem.Show<AvatarsShopScreen>());
        this.Follow(Show, NameChanged, ExperienceChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        userInfo = new();
        userInfo.texts.Insert(1, changeName = ui.Button("Name|Change").Align(Align.Start));
        ui.Popup(Width, ui.Row(userInfo.Grow(), new BackButtonComponent().Align(Align.End, Align.Start)),
            ui.Columns(ColumnWidth, Choice(ui, "Avatar|Pictures", avatars = new()),
                ui.Column(Choice(ui, "Avatar|Borders", avatarBorders = new()),
                    moreBorders = ui.Button("Borders|More", "icon/frame").Align(Align.Start))),
            Choice(ui, "Avatar|Signs", customIcons = new()));
        ui.Module(new BackgroundCloseable());
    }

    private static Group Choice(UiBuilder ui, LocalizationKey title, CustomizationListComponent list)
        => ui.Column(ui.Text(title, TextRole.Heading), list);

    /// <summary>Shows the available looks. Each picture has the player's current border, and each border has the player's current picture.</summary>
    private void Show()
    {
        var (avatar, border, icon) = (profile.avatarIndex, profile.avatarBorderIndex, profile.sharedData.customIcon);
        userInfo.SetInfo(profile);
        changeName.active = !GameResourcesManager.IsTooEarly(UsernameScreen.price);
        avatars.SetInfo(profile.availableAvatars, avatar, (item, id) => item.SetAvatar(id, border),
            id => Wear<SaveAvatarResponseTO>(callback => profile.SetAvatar(id, callback)));
        avatarBorders.SetInfo(profile.availableAvatarBorders, border, (item, id) => item.SetAvatar(avatar, id),
            id => Wear<SaveAvatarBorderResponseTO>(callback => profile.SetAvatarBorder(id, callback)));
        customIcons.SetInfo([0, .. AvatarsManager.GetAvailableCustomIcons()], icon, (item, id) => item.SetSign(AvatarsManager.GetCustomIcon(id)),
            id => Wear<ModelTO>(callback => profile.UpdateSharedData(data => data.customIcon = id, callback)));
    }

    /// <summary>Requests the change of a look. An error is shown if it fails.</summary>
    private static void Wear<T>(Action<Action<ResponseData<T>>> change)
        => new Claim<T>(source: null) { request = change }.Start();
}
