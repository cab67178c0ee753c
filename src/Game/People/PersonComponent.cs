using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.People;

/// <summary>Somebody who plays, wherever they are named: their face and name. A press leads to their profile, if they have one.</summary>
public sealed class PersonComponent : ButtonComponent
{
    private const float FaceSize = 52;

    private readonly ProfileAvatarComponent face = new();
    private readonly PremiumUsernameComponent username = new() { role = TextRole.Strong };

    public PersonComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(false, Theme.smallGap), 0);
        Add(face.Size(FaceSize, FaceSize).Align(Stage.Windows.Align.Center));
        Add(username.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
    }

    public override string description => $"button \"{username.text}\"";

    public void SetInfo(UserInfoSocialBaseTO user)
        => SetInfo(user.userId, user.name ?? "", new(user.avatarIndex, user.avatarBorderIndex, new ProfileSharedData(user.sharedData).customIcon, user.userId < 0), user.premiumFlag);

    public void SetInfo(long userId, string name, FighterLook look, bool premium = false)
    {
        face.SetInfo(look);
        username.SetInfo(name, premium);
        SetEnabledState(ProfilePopupScreen.CanOpen(userId));
        SetCallback(() => ProfilePopupScreen.Open(userId));
    }
}
