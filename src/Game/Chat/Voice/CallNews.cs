using KX.Content;
using Stage.Sounds;
using VL2.Managers;
using VL2.Notifications;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>Tells the player what becomes of calls: who rings, and why a friend can't be heard.</summary>
internal static class CallNews
{
    /// <param name="isOpen">Whether the player looks at the conversation, which shows by itself who calls.</param>
    public static void Ring(ChatMsg call, bool isOpen)
    {
        if (isOpen) Sound.Play("invitation");
        else if (!UsersManager.instance.settings.chatMute) NotificationsManager.AddNew(new NotificationCall(call));
    }

    public static void StopRinging(string room)
        => NotificationsManager.Remove(question => question is NotificationCall call && call.room == room);

    public static void Tell(Conversation talk, LocalizationKey news)
    {
        if (talk.companion is not { } friend) return;
        var sender = new NotificationSender(friend.userId, friend.name ?? "", friend.avatarIndex, friend.avatarBorderIndex);
        NotificationsManager.AddNew(new NotificationText(sender, news));
    }
}
