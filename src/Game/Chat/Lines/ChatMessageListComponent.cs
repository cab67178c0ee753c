using KX;
using Stage.Windows.Components;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// The messages of a chat. At first the list contains only the latest ones. It grows when the player scrolls up, because measuring a whole chat at
/// once could take too long.
/// </summary>
internal sealed class ChatMessageListComponent : ListViewComponent
{
    /// <summary>The initial number of messages, and the number added when the player scrolls near the first one.</summary>
    private const int Page = 60;

    /// <summary>A message shows its time if it comes more than this many seconds after the previous one.</summary>
    private const long Silence = 10 * 60;

    /// <summary>The distance from the end within which the view counts as being at the end.</summary>
    private const float Near = 60;

    private const float Gap = 6;

    private readonly ChatMessageComponent ruler = new();
    private readonly Dictionary<(ChatMsg, bool, bool, string?, string?), float> heights = [];
    private Conversation talk = new("");
    private ChatMessage? first, newest;

    /// <summary>The first known message when earlier ones were requested, so that they aren't requested again in each frame.</summary>
    private ChatMessage? reached;

    /// <summary>The number of known messages before the first one in the list.</summary>
    private int before;
    private float width, lastEnd;

    public ChatMessageListComponent() => template = () => new ChatMessageComponent();

    /// <summary>Raised when the player has scrolled down to the last message.</summary>
    public event Action? EndReached;

    /// <summary>Whether the view is at the end, and stays there when new messages arrive.</summary>
    public bool isAtEnd { get; private set; } = true;

    private bool isNearStart => offset.y <= size.y;

    public void SetInfo(Conversation conversation)
    {
        if (conversation.room != talk.room)
        {
            (first, isAtEnd) = (null, true);
            heights.Clear();
        }
        isAtEnd |= conversation.last is { isPending: true } own && own != newest;
        (talk, newest) = (conversation, conversation.last);
        before = conversation.CountBefore(first);
        if (before > 0 && isNearStart) ShowEarlier();
        else
        {
            if (before < 0) before = int.Max(0, conversation.lines.Count - Page);
            Show();
        }
        FollowEnd();
    }

    /// <summary>Measures all messages again after a change of the width.</summary>
    protected override void ArrangeParts()
    {
        if (Utilities.Set(ref width, size.x))
        {
            heights.Clear();
            MeasureRows();
        }
        base.ArrangeParts();
    }

    protected override float GetRowHeight(int row)
    {
        if (width <= 0) return 0;
        var (said, isLater, isFirst) = Find(row);
        var look = (said.message, isLater, isFirst, said.refusal, LinkedObject.Find(said.message)?.title);
        if (heights.TryGetValue(look, out var height)) return height;
        Fill(ruler, row);
        return heights[look] = ruler.FindHeight(width - barRoom) + Gap;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var wasAtEnd = isAtEnd;
        FollowEnd();
        if (isAtEnd && !wasAtEnd) EndReached?.Invoke();
        if (!isNearStart) reached = null;
        else if (before > 0) ShowEarlier();
        else if (reached != first)
        {
            reached = first;
            ChatManager.instance.FetchEarlier(talk.room);
        }
    }

    private void Show()
    {
        first = talk.lines.ElementAtOrDefault(before);
        SetItems<ChatMessageComponent>(talk.lines.Count - before, Fill);
        window?.UpdateLayout();
    }

    /// <summary>Adds earlier messages at the top without moving the visible ones.</summary>
    private void ShowEarlier()
    {
        var height = contentSize.y;
        before = int.Max(0, before - Page);
        Show();
        GrowAbove(contentSize.y - height);
    }

    /// <summary>If the view was at the end, keeps it there after new messages or a change of its size.</summary>
    private void FollowEnd()
    {
        var end = contentSize.y - size.y;
        if (end == lastEnd) isAtEnd = end - offset.y < Near;
        else if (isAtEnd) normalizedPosition = default;
        lastEnd = end;
    }

    private void Fill(ChatMessageComponent part, int row)
    {
        var (said, isLater, isFirst) = Find(row);
        part.SetInfo(said, isLater, isFirst);
    }

    private (ChatMessage said, bool isLater, bool isFirst) Find(int row)
    {
        var (said, last) = (talk.lines[before + row], talk.lines.ElementAtOrDefault(before + row - 1));
        var isLater = last == null || said.message.ts - last.message.ts > Silence;
        return (said, isLater, isLater || last!.message.senderId != said.message.senderId);
    }
}
