using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>A friend who can be asked to come.</summary>
internal sealed class FriendButtonComponent : ButtonComponent
{
    private const float FaceSize = 48;

    private readonly ProfileAvatarComponent face = new();

    public FriendButtonComponent()
    {
        Insert(0, face.Size(FaceSize, FaceSize).Align(Align.Center));
        label.role = TextRole.Badge;
    }

    public void SetInfo(UserProfile friend)
    {
        face.SetInfo(friend);
        SetValue(PremiumUsernameComponent.GetCaption(friend.userName));
        PremiumUsernameComponent.Gild(label, TextRole.Badge, friend.premium.IsActive());
    }
}
