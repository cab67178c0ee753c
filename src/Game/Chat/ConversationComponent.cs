using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>An open chat, with its messages and the input field.</summary>
internal sealed class ConversationComponent : WindowComponent
{
    private readonly EmptyPageComponent empty = new("waiting/cups") { isPainted = false };
    private readonly PanelComponent silenced = new(PanelKind.Wood) { padding = (Theme.gap, 8, Theme.gap, 14) };
    private readonly TextComponent readOnlyReason = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly VisitBotFriendComponent visitBotFriend = new();
    private readonly CallComponent call = new();
    private readonly Group writing;
    private readonly ButtonComponent begin = new();
    private readonly ButtonComponent send = new() { kind = ButtonKind.Next };
    private Conversation? shown;

    public ConversationComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(call);
        var panel = Add(new PanelComponent { padding = (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 6) }.Grow());
        panel.Add(messages);
        panel.Add(empty);
        Add(silenced).Add(readOnlyReason);
        Add(visitBotFriend);
        writing = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        field.SetPlaceholder((LocalizationKey)"Chat|Write");
        field.Submitted += Send;
        send.SetIcon("icon/chat");
        send.SetCallback(Send);
        writing.Add(field.Grow().Align(Align.Stretch, Align.Center));
        writing.Add(send.Align(Align.Center));
        begin.SetIcon("icon/microphone");
        begin.SetCallback(() => ChatManager.instance.calls.Call(shown!.room));
        writing.Add(begin.Align(Align.Center));
    }

    public ChatMessageListComponent messages { get; } = new();

    public InputFieldComponent field { get; } = new() { maxLength = ChatMsg.LongestText };

    /// <summary>The component to select first.</summary>
    public WindowObject start => visitBotFriend.active ? visitBotFriend.visit : this.field;

    public void SetInfo(Conversation conversation)
    {
        shown = conversation;
        empty.active = conversation.lines.Count == 0;
        empty.SetText(conversation.companion != null ? "Chat|EmptyFriend" : "Chat|Empty");
        visitBotFriend.SetInfo(conversation);
        silenced.active = !conversation.isOneSided && (conversation.isClosed || SocialUtils.player.chatBanned);
        readOnlyReason.SetText(conversation.isClosed ? "Chat|NotFriends" : "Chat|Silenced");
        writing.active = !conversation.isOneSided && !silenced.active;
        call.SetInfo(conversation);
        begin.active = conversation.companion != null && ChatManager.instance.calls.room == null && !call.active;
        messages.SetInfo(conversation);
    }

    private void Send()
    {
        if (shown == null || string.IsNullOrWhiteSpace(field.text)) return;
        var text = field.text;
        field.text = "";
        ChatManager.instance.Send(shown.room, text);
    }
}
