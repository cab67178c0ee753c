using Stage.Windows;
using VL2.Managers;

namespace VL2.Chat;

/// <summary>
/// Chooses the conversation to which the player should find from every page: that of a call, or one in which a friend has said something new.
/// </summary>
internal sealed class UrgentTalk(Conversations talks, VoiceCalls calls)
{
    /// <summary>The conversation with a friend who has said something new, as of the last change.</summary>
    private Conversation? news;

    /// <summary>Null if there is none, or the player doesn't want to know.</summary>
    public Conversation? current => calls.room is { } room ? talks.Get(room)
        : !UsersManager.instance.settings.chatMute && news is { isClosed: false, unreadCount: > 0 } ? news : null;

    /// <summary>Looks who has said something new.</summary>
    public void Refresh() => news = talks.friends.FirstOrDefault(talk => talk.unreadCount > 0);

    /// <summary>Shows the friend's face, which leads there.</summary>
    public void Update()
    {
        if (current != null && !WindowSystem.IsOpen<FriendFaceScreen>()) WindowSystem.Show<FriendFaceScreen>();
    }
}
