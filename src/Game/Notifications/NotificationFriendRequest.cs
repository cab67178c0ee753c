/*
 * Turns the player's answer into a FriendsManager call with the sender's id: accepting adds that
 * person, declining removes them, and failures go to ErrorExt.Tell.
 */
using VL2.Online;
using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>Tells that somebody wants to be the player's friend.</summary>
public sealed class NotificationFriendRequest(UserProfile person)
    : NotificationAcceptable(NotificationSender.Of(person), "Notifications|FriendRequest")
{
    public override void Accept() => FriendsManager.Add(sender.userId, onFailed: ErrorExt.Tell);

    public override void Decline() => FriendsManager.Remove(sender.userId, onFailed: ErrorExt.Tell);
}
