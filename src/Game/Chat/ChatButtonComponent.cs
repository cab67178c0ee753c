using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Chat;

/// <summary>Opens the chat, and shows the number of new messages unless the player has muted them. Hidden if there is only the public chat.</summary>
public sealed class ChatButtonComponent : ButtonComponent
{
    public ChatButtonComponent()
    {
        SetIcon("icon/chat");
        meaning = "Chat|Title";
        this.Align(Align.Center);
        SetCallback(ChatScreen.OpenNews);
        this.WhileShown(() => ChatManager.instance.Changed += Refresh, () => ChatManager.instance.Changed -= Refresh);
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    private void Refresh()
    {
        var manager = ChatManager.instance;
        active = manager.talks.own.Any();
        SetIcon(manager.calls.room != null ? "icon/microphone" : "icon/chat");
        SetCount(UsersManager.instance.settings.chatMute ? 0 : manager.talks.unreadCount, BadgeKind.Info);
    }
}
