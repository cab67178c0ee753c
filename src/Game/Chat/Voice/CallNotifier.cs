using KX.Content;
using Stage.Sounds;
using VL2.Managers;
using VL2.Notifications;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>Notifies the player about voice calls: who is calling, and why a call has failed.</summary>
internal static class CallNotifier
{
    /// <param name="isOpen">Whether the player sees the chat. Then only a sound is played, because the chat shows the call itself.</param>
    public static void Ring(ChatMsg call, bool isOpen)
    {
        if (isOpen) Sound.Play("invitation");
        else if (!UsersManager.instance.settings.chatMute) NotificationsManager.AddNew(new NotificationCall(call));
    }

    public static void StopRinging(string room)
        => NotificationsManager.Remove(notification => notification is NotificationCall call && call.room == room);

    public static void Notify(Conversation conversation, LocalizationKey news)
    {
        if (conversation.companion is not { } friend) return;
        var sender = new SenderInfo(friend.userId, friend.name ?? "", friend.avatarIndex, friend.avatarBorderIndex);
        NotificationsManager.AddNew(new NotificationText(sender, news));
    }
}
