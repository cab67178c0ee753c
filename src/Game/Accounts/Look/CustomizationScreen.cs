using Stage.Windows;
using VL2.Matches;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Accounts;

/// <summary>Who the player is to others: their name, their picture, its border and their sign.</summary>
public sealed partial class CustomizationScreen : Container
{
    private UserInfoComponent userInfo = null!;
    private CustomizationListComponent avatars = null!, avatarBorders = null!, customIcons = null!;

    private static LocalProfile profile => SocialUtils.player;

    public override void OnInit()
    {
        base.OnInit();
        changeName.SetCallback(() => WindowSystem.Show<UsernameScreen>());
        moreBorders.SetCallback(() => WindowSystem.Show<AvatarsShopScreen>());
        this.Follow(Show, NameChanged, ExperienceChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged);
    }

    /// <summary>Shows all looks to choose from. Pictures and borders are seen together with what the player wears.</summary>
    private void Show()
    {
        var (avatar, border, icon) = (profile.avatarIndex, profile.avatarBorderIndex, profile.sharedData.customIcon);
        userInfo.SetInfo(profile);
        avatars.SetInfo(profile.availableAvatars, avatar, (item, id) => item.SetAvatar(id, border),
            id => Wear<SaveAvatarResponseTO>(answer => profile.SetAvatar(id, answer)));
        avatarBorders.SetInfo(profile.availableAvatarBorders, border, (item, id) => item.SetAvatar(avatar, id),
            id => Wear<SaveAvatarBorderResponseTO>(answer => profile.SetAvatarBorder(id, answer)));
        customIcons.SetInfo([0, .. AvatarsManager.GetAvailableCustomIcons()], icon, (item, id) => item.SetSign(AvatarsManager.GetCustomIcon(id)),
            id => Wear<ModelTO>(answer => profile.UpdateSharedData(data => data.customIcon = id, answer)));
    }

    /// <summary>Asks the server for another look. If that doesn't work, the player hears why.</summary>
    private static void Wear<T>(Action<Action<ResponseData<T>>> change)
        => new Claim<T>(source: null) { request = change }.Start();
}
