using KX.Content;
using Stage.Sounds;
using VL2.Managers;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>Tells the player what becomes of calls: who rings, and why a friend can't be heard.</summary>
internal sealed class CallNews(VoiceChat voice)
{
    /// <summary>Asks a friend to talk, or says yes to them. Whoever is away wouldn't hear it ring.</summary>
    public void Begin(Conversation talk)
    {
        var isAway = talk.companion is { } friend && FriendsManager.Find(friend.userId) is { state: OnlineState.Offline };
        if (isAway && !voice.IsRequested(talk.room)) Tell(talk, "Notifications|Away");
        else voice.Start(talk.room);
    }

    /// <summary>Ends a call that nobody has answered.</summary>
    public void GiveUp(Conversation talk)
    {
        voice.Stop(talk.room);
        Tell(talk, "Notifications|Unanswered");
    }

    /// <summary>Follows what both say about a call.</summary>
    /// <param name="isOpen">Whether the player looks at the conversation, which shows by itself who calls.</param>
    public void Hear(Conversation talk, ChatMsg message, bool isOpen)
    {
        var isOwn = message.senderId == SocialUtils.player.serverUserId;
        var isRefused = message.msg == ChatCommand.VoiceStop && !isOwn && voice.room == talk.room && !voice.isTalking;
        voice.Hear(talk.room, message.msg, isOwn);
        if (isRefused) Tell(talk, "Voice|Declined");
        if (message.msg == ChatCommand.VoiceStart && !isOwn && voice.IsRequested(talk.room)) Ring(message, isOpen);
        else if (message.msg is ChatCommand.VoiceAccept or ChatCommand.VoiceStop)
            NotificationsManager.Remove(question => question is NotificationCall call && call.room == talk.room);
    }

    private static void Ring(ChatMsg call, bool isOpen)
    {
        if (isOpen) Sound.Play("invitation");
        else if (!UsersManager.instance.settings.chatMute) NotificationsManager.AddNew(new NotificationCall(call));
    }

    private static void Tell(Conversation talk, LocalizationKey news)
    {
        if (talk.companion is not { } friend) return;
        var sender = new NotificationSender(friend.userId, friend.name ?? "", friend.avatarIndex, friend.avatarBorderIndex);
        NotificationsManager.AddNew(new NotificationText(sender, news));
    }
}
