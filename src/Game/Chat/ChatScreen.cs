using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>What people say to each other: everybody on the server, those in the player's room, and friends.</summary>
public sealed class ChatScreen : Container
{
    private readonly ConversationsComponent conversations = new();
    private readonly TalkComponent talk = new();
    private readonly CheckboxComponent quiet = new();
    private string room = ChatRoomName.Common;

    /// <summary>Leads to a conversation, also from another one.</summary>
    /// <param name="room">The name of the conversation: see <see cref="ChatRoomName"/>.</param>
    public static void Open(string room)
    {
        if (WindowSystem.Current is ChatScreen open) open.Choose(room);
        else WindowSystem.Show<ChatScreen>(screen => screen.OnParametersPass(room));
    }

    /// <summary>
    /// Opens the conversation with the friend whom the player has called; else where somebody has said something new, that in the player's room, or
    /// where somebody has spoken last.
    /// </summary>
    public static void OpenNews()
    {
        Conversation[] all = [.. ChatManager.instance.talks.own];
        var latest = Array.Find(all, talk => talk.unreadCount > 0) ?? all.FirstOrDefault();
        Open(ChatManager.instance.calls.room ?? latest?.room ?? ChatRoomName.Common);
    }

    public void OnParametersPass(string room) => this.room = room;

    public override WindowObject? GetNavigationDefault() => talk.start;

    public override void OnInit()
    {
        base.OnInit();
        conversations.Chosen += Choose;
        talk.lines.EndReached += Refresh;
        quiet.SetText("Chat|Quiet");
        quiet.SetSilently(UsersManager.instance.settings.chatMute);
        quiet.SetCallback(SetQuiet);
        this.WhileShown(() => ChatManager.instance.Changed += Refresh, () =>
        {
            ChatManager.instance.Changed -= Refresh;
            ChatManager.instance.Close();
        });
        Select(room);
        ChatManager.instance.AskForFriends(); // somebody can have become one
    }

    /// <summary>Notes what was said while another window has covered the conversation.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    /// <summary>Lets the player write at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(talk.start);
    }

    protected override void BuildLayout(Ui ui)
        => ui.Page("Chat|Title", new TwoSidesComponent(conversations, talk)).Back(new BackButtonComponent()).Corner(quiet.Align(Align.Center));

    /// <summary>Says whether new lines are counted. They come all the same.</summary>
    private static void SetQuiet(bool isQuiet)
    {
        UsersManager.instance.settings.chatMute = isQuiet;
        UsersManager.instance.Save();
    }

    /// <summary>Opens another conversation, where the player can write at once: whoever goes there wants to say something.</summary>
    private void Choose(string room)
    {
        Select(room);
        WindowInput.Select(talk.start);
    }

    private void Select(string room)
    {
        this.room = room;
        ChatManager.instance.Open(room);
        Refresh();
    }

    private void Refresh()
    {
        talk.SetInfo(ChatManager.instance.talks.Get(room));
        if (talk.lines.isAtEnd && activeState == ActiveState.Active) ChatManager.instance.SetRead(room); // else what has come still lies below
        conversations.SetInfo(room);
    }
}

/// <summary>Shows with whom the player can talk, beside what is said. In narrow windows only their faces are left, so that words have room.</summary>
internal sealed class TwoSidesComponent : WindowComponent
{
    private const float Narrow = 980, Width = 330, FacesWidth = 104, LeastHeight = 300;

    private readonly ConversationsComponent conversations;

    public TwoSidesComponent(ConversationsComponent conversations, TalkComponent talk)
    {
        this.conversations = conversations;
        layout = LineLayout.Row(Theme.gap);
        Add(conversations.Width(Width));
        Add(talk.Grow());
    }

    /// <summary>Takes no more height than there is, since what is higher scrolls by itself.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < Narrow;
        conversations.showsNames = !isNarrow;
        conversations.Width(isNarrow ? FacesWidth : Width);
        return new(available.x, float.IsPositiveInfinity(available.y) ? LeastHeight : available.y);
    }
}
