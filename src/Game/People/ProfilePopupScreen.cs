using Stage.Windows;
using VL2.Accounts;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.People;

/// <summary>Who somebody is: the player, or anybody else whom they have met.</summary>
public sealed partial class ProfilePopupScreen : Container
{
    private long userId;
    private UserProfile? profile;

    /// <summary>Computer players have no profile.</summary>
    public static bool CanOpen(long userId) => userId > 0 || userId == SocialUtils.player.serverUserId;

    public static void Open(long userId)
    {
        if (CanOpen(userId)) WindowSystem.Show<ProfilePopupScreen>(screen => screen.OnParametersPass(userId));
    }

    public void OnParametersPass(long userId) => (this.userId, profile) = (userId, userId == SocialUtils.player.serverUserId ? SocialUtils.player : null);

    public void OnParametersPass(UserProfile profile) => (userId, this.profile) = (profile.serverUserId, profile);

    public override void OnInit()
    {
        base.OnInit();
        look.active = profile == SocialUtils.player;
        look.SetCallback(() => WindowSystem.Show<CustomizationScreen>());
        if (look.active) this.Follow(() => person.SetInfo(profile!), NameChanged, ExperienceChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged);
        if (profile != null) Show(profile);
        else Get<LoadingComponent>()!.Load(Fetch);
    }

    private void Fetch(Action<bool> onEnd) => NetworkManager.LoadUserInfo(userId, answer =>
    {
        if (IsDestroyed) return;
        if (answer.error?.code == ErrorCode.NOT_FOUND) ShowNobody();
        else if (answer.data is { } data)
        {
            var other = new UserProfile();
            other.SetInfo(data);
            Show(other);
        }
        onEnd(answer.error == null || answer.error.code == ErrorCode.NOT_FOUND);
    });

    private void Show(UserProfile profile)
    {
        this.profile = profile;
        person.SetInfo(profile);
        Get<LoadingComponent>()!.SetFilled();
    }

    /// <summary>They have deleted their profile, and can still stand in old lists.</summary>
    private void ShowNobody()
    {
        (person.active, gone.active) = (false, true);
        Get<LoadingComponent>()!.SetFilled();
    }
}
