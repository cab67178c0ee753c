using Stage.Windows;
using VL2.Managers;

namespace VL2.Chat;

/// <summary>
/// Chooses the chat that <see cref="FloatingFriendScreen"/> opens: the chat of the player's call, or else the latest one with a new message from a
/// friend.
/// </summary>
internal sealed class UrgentConversation(Conversations conversations, VoiceCalls calls)
{
    /// <summary>The latest chat with a new message from a friend; null if there is none.</summary>
    private Conversation? news;

    /// <summary>The chosen chat; null if there is none. New messages don't count while the player has muted messages and calls.</summary>
    public Conversation? current => calls.room is { } room ? conversations.Get(room)
        : !UsersManager.instance.settings.chatMute && news is { isClosed: false, unreadCount: > 0 } ? news : null;

    /// <summary>Finds the latest chat with a new message from a friend.</summary>
    public void Refresh() => news = conversations.friends.FirstOrDefault(conversation => conversation.unreadCount > 0);

    /// <summary>Shows the friend's portrait if a chat is chosen.</summary>
    public void Update()
    {
        if (current != null && !WindowSystem.IsOpen<FloatingFriendScreen>()) WindowSystem.Show<FloatingFriendScreen>();
    }
}
