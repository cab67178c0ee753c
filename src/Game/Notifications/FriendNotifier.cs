using VL2.Managers;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>Notifies the player about new friend requests, and about answers to the player's own requests.</summary>
public sealed class FriendNotifier : BaseManager<FriendNotifier>
{
    public override void OnCreate()
    {
        FriendsManager.onFriendRequest += person => NotificationsManager.AddNew(new NotificationFriendRequest(person));
        FriendsManager.onAccepted += person => NotificationsManager.AddNew(new NotificationText(SenderInfo.Of(person), "Notifications|FriendAccept"));
        FriendsManager.onDeclined += person =>
            NotificationsManager.AddNew(new NotificationText(SenderInfo.Of(person), "Notifications|FriendDecline"));
        FriendsManager.onChanged += ForgetAnswered;
    }

    /// <summary>Removes the notifications about friend requests that are no longer open.</summary>
    private static void ForgetAnswered()
        => NotificationsManager.Remove(notification => notification is NotificationFriendRequest
            && FriendsManager.Find(notification.sender.userId) is not { isFriendToMe: true, isFriend: false });
}

public sealed class NotificationFriendRequest(UserProfile person) : NotificationAcceptable(SenderInfo.Of(person), "Notifications|FriendRequest")
{
    public override void Accept() => FriendsManager.Add(sender.userId, onFailed: ErrorExt.ShowToPlayer);

    public override void Decline() => FriendsManager.Remove(sender.userId, onFailed: ErrorExt.ShowToPlayer);
}
