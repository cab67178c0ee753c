using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.People;

/// <summary>A small button with a player, for example a friend who is offline. Opens their profile.</summary>
internal sealed class SmallFriendComponent : ButtonComponent
{
    public const float Width = 190;

    private const float PortraitSize = 44, Paleness = 0.7f;

    private readonly ProfileAvatarComponent avatar = new() { alpha = Paleness };
    private long userId;

    public SmallFriendComponent()
    {
        (kind, layout) = (ButtonKind.Card, LineLayout.Row(Theme.smallGap));
        Insert(0, avatar.Size(PortraitSize, PortraitSize).Align(Align.Center));
        (label.role, label.textAlign) = (TextRole.Small, TextAlign.Left);
        label.Grow().Align(Align.Stretch, Align.Center);
    }

    public void SetInfo(UserProfile person)
    {
        userId = person.serverUserId;
        avatar.SetInfo(person);
        if (person is BotProfile { info.comes: var hour }) SetText("Friends|From", person.userName, hour);
        else SetValue(person.userName);
        PremiumUsernameComponent.Gild(label, TextRole.Small, person.premium.IsActive());
        SetCallback(() => ProfilePopupScreen.Open(person.serverUserId));
        SetEnabledState(ProfilePopupScreen.CanOpen(person.serverUserId));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        SetCount(userId > 0 ? FriendAction.CountUnread(userId) : 0, BadgeKind.Info);
    }
}
