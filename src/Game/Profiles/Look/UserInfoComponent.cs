using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>Who somebody is: their picture, name and level.</summary>
public sealed class UserInfoComponent : WindowComponent
{
    private const float AvatarSize = 132;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly PremiumUsernameComponent username = new() { role = TextRole.Title };
    private readonly UserLevelComponent experienceComponent = new();

    public UserInfoComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        Add(avatar.Size(AvatarSize, AvatarSize).Align(Align.Center));
        words = Add(new Group { layout = new LineLayout(true, Theme.smallGap) }.Grow().Align(Align.Center));
        words.Add(username);
        words.Add(experienceComponent);
    }

    /// <summary>Holds the name, and what stands below it.</summary>
    public Group words { get; }

    public void SetInfo(UserProfile profile)
    {
        avatar.SetInfo(profile);
        username.SetInfo(profile.userName, profile.premium.IsActive());
        experienceComponent.SetExperience(profile.experience);
    }
}
