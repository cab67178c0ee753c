using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>The page with the player's chats.</summary>
public sealed class ChatScreen : Container
{
    private readonly ConversationListComponent conversations = new();
    private readonly ConversationComponent conversation = new();
    private readonly CheckboxComponent quiet = new();
    private string room = ChatRoomName.Common;

    /// <summary>Opens a chat, or switches to it.</summary>
    /// <param name="room">The name of the chat: see <see cref="ChatRoomName"/>.</param>
    public static void Open(string room)
    {
        if (WindowSystem.Current is ChatScreen open) open.Choose(room);
        else WindowSystem.Show<ChatScreen>(screen => screen.OnParametersPass(room));
    }

    /// <summary>Opens the chat of the current call, or else a chat with new messages, or else the first of the player's own chats.</summary>
    public static void OpenNews()
    {
        Conversation[] all = [.. ChatManager.instance.talks.own];
        var latest = Array.Find(all, conversation => conversation.unreadCount > 0) ?? all.FirstOrDefault();
        Open(ChatManager.instance.calls.room ?? latest?.room ?? ChatRoomName.Common);
    }

    public void OnParametersPass(string room) => this.room = room;

    public override WindowObject? GetNavigationDefault() => conversation.start;

    public override void OnInit()
    {
        base.OnInit();
        conversations.Chosen += Choose;
        conversation.messages.EndReached += Refresh;
        quiet.SetText("Chat|Quiet");
        quiet.SetWithoutNotify(UsersManager.instance.settings.chatMute);
        quiet.SetCallback(SetQuiet);
        this.WhileShown(() => ChatManager.instance.Changed += Refresh, () =>
        {
            ChatManager.instance.Changed -= Refresh;
            ChatManager.instance.Close();
        });
        Select(room);
        ChatManager.instance.RequestFriends(); // in case there is a new friend
    }

    /// <summary>Marks new messages as read when the player returns from another window.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(conversation.start);
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("Chat|Title", new ChatSplitViewComponent(conversations, conversation))
            .Back(new BackButtonComponent()).Corner(quiet.Align(Align.Center));

    /// <summary>Sets whether new messages and calls are muted.</summary>
    private static void SetQuiet(bool isQuiet)
    {
        UsersManager.instance.settings.chatMute = isQuiet;
        UsersManager.instance.Save();
    }

    /// <summary>Opens another chat, and moves the focus to it.</summary>
    private void Choose(string room)
    {
        Select(room);
        WindowInput.Select(conversation.start);
    }

    private void Select(string room)
    {
        this.room = room;
        ChatManager.instance.Open(room);
        Refresh();
    }

    private void Refresh()
    {
        conversation.SetInfo(ChatManager.instance.talks.Get(room));
        // only if the player sees the last message
        if (conversation.messages.isAtEnd && activeState == ActiveState.Active) ChatManager.instance.SetRead(room);
        conversations.SetInfo(room);
    }
}

/// <summary>The list of chats beside the open chat. In narrow windows the list shows no names.</summary>
internal sealed class ChatSplitViewComponent : WindowComponent
{
    private const float Narrow = 980, Width = 330, FacesWidth = 104, MinHeight = 300;

    private readonly ConversationListComponent conversations;

    public ChatSplitViewComponent(ConversationListComponent conversations, ConversationComponent conversation)
    {
        this.conversations = conversations;
        layout = LineLayout.Row(Theme.gap);
        Add(conversations.Width(Width));
        Add(conversation.Grow());
    }

    /// <summary>Takes all of the available height, because both parts scroll by themselves.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < Narrow;
        conversations.showsNames = !isNarrow;
        conversations.Width(isNarrow ? FacesWidth : Width);
        return new(available.x, float.IsPositiveInfinity(available.y) ? MinHeight : available.y);
    }
}
