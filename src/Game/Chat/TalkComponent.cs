using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>An open conversation: what was said, and a line to say something.</summary>
internal sealed class TalkComponent : WindowComponent
{
    /// <summary>Seconds between two lines from which on the time stands between them.</summary>
    private const long Silence = 10 * 60;

    /// <summary>
    /// The distance from the last line up to which new ones come into view. Whoever has scrolled up by more reads what was said before, and isn't
    /// disturbed.
    /// </summary>
    private const float Near = 60;

    /// <summary>The room below the newest line for the outline of its bubble.</summary>
    private const float Outline = 4;

    private readonly ListComponent lines = new() { template = () => new LineComponent(), layout = LineLayout.Column(6) };
    private readonly ScrollComponent scroll;
    private readonly EmptyPageComponent empty = new("waiting/cups") { isPainted = false };
    private readonly PanelComponent silenced = new(PanelKind.Wood) { padding = (Theme.gap, 8, Theme.gap, 14) };
    private readonly TextComponent excuse = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly NeighbourDoorComponent door = new();
    private readonly CallComponent call = new();
    private readonly Group writing;
    private readonly ButtonComponent begin = new();
    private readonly ButtonComponent send = new() { kind = ButtonKind.Next };
    private Conversation? shown;
    private ChatLine? newest;
    private float lastEnd;

    public TalkComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(call);
        var sheet = Add(new PanelComponent { padding = (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 6) }.Grow());
        scroll = sheet.Add(new ScrollComponent(lines.Margin((0, 0, 0, Outline))));
        sheet.Add(empty);
        Add(silenced).Add(excuse);
        Add(door);
        writing = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        field.SetPlaceholder((LocalizationKey)"Chat|Write");
        field.Submitted += Say;
        send.SetIcon("icon/chat");
        send.SetCallback(Say);
        writing.Add(field.Grow().Align(Align.Stretch, Align.Center));
        writing.Add(send.Align(Align.Center));
        begin.SetIcon("icon/microphone");
        begin.SetCallback(() => ChatManager.instance.calls.Call(shown!.room));
        writing.Add(begin.Align(Align.Center));
    }

    /// <summary>Raised when the player has scrolled down to the newest line.</summary>
    public event Action? EndReached;

    /// <summary>Whether the newest line is in view, or comes into it.</summary>
    public bool isAtEnd { get; private set; } = true;

    public InputFieldComponent field { get; } = new() { maxLength = ChatMsg.LongestText };

    /// <summary>Where whoever opens the conversation goes on.</summary>
    public WindowObject start => door.active ? door.visit : this.field;

    public void SetInfo(Conversation talk)
    {
        var isOther = talk.room != shown?.room;
        isAtEnd |= isOther || (talk.last is { isOnWay: true } own && own != newest);
        shown = talk;
        lines.Fill<LineComponent>(talk.lines.Count, (line, index) =>
        {
            var said = talk.lines[index];
            var before = index > 0 ? talk.lines[index - 1] : null;
            var isLater = before == null || said.message.ts - before.message.ts > Silence;
            line.SetInfo(said, isLater, isFirst: isLater || before!.message.senderId != said.message.senderId);
        });
        empty.active = talk.lines.Count == 0;
        empty.SetText(talk.companion != null ? "Chat|EmptyFriend" : "Chat|Empty");
        door.SetInfo(talk);
        silenced.active = !talk.isOneSided && (talk.isClosed || SocialUtils.player.chatBanned);
        excuse.SetText(talk.isClosed ? "Chat|NotFriends" : "Chat|Silenced");
        writing.active = !talk.isOneSided && !silenced.active;
        call.SetInfo(talk);
        begin.active = talk.companion != null && ChatManager.instance.calls.room == null && !call.active;
        window?.UpdateLayout();
        FollowEnd();
        newest = talk.last;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var wasAtEnd = isAtEnd;
        FollowEnd();
        if (isAtEnd && !wasAtEnd) EndReached?.Invoke();
    }

    private void Say()
    {
        if (shown == null || string.IsNullOrWhiteSpace(field.text)) return;
        var text = field.text;
        field.text = "";
        ChatManager.instance.Say(shown.room, text);
    }

    /// <summary>Brings new lines into view, also in a smaller window, unless the player has scrolled up.</summary>
    private void FollowEnd()
    {
        var end = scroll.contentSize.y - scroll.size.y;
        if (end == lastEnd) isAtEnd = end - scroll.offset.y < Near;
        else if (isAtEnd) scroll.normalizedPosition = default;
        lastEnd = end;
    }
}
