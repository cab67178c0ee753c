using KX;
using Stage.Windows.Components;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// What was said in a conversation. All of a long one would take a moment: only those lines are made that can be seen, and only those measured to
/// which the player has come near.
/// </summary>
internal sealed class TalkLinesComponent : ListViewComponent
{
    /// <summary>How many lines there are at first, and how many more when the player comes near the first of them.</summary>
    private const int Page = 60;

    /// <summary>Seconds between two lines from which on the time stands between them.</summary>
    private const long Silence = 10 * 60;

    /// <summary>
    /// The distance from the last line up to which new ones come into view. Whoever has scrolled up by more reads what was said before, and isn't
    /// disturbed.
    /// </summary>
    private const float Near = 60;

    private const float Gap = 6;

    private readonly LineComponent ruler = new();
    private readonly Dictionary<(ChatMsg, bool, bool, string?, string?), float> heights = [];
    private Conversation talk = new("");
    private ChatLine? first, newest;

    /// <summary>The first line that the game knew when the player came near it.</summary>
    private ChatLine? reached;

    /// <summary>How many lines the game knows before the first that is there.</summary>
    private int before;
    private float width, lastEnd;

    public TalkLinesComponent() => template = () => new LineComponent();

    /// <summary>Raised when the player has scrolled down to the newest line.</summary>
    public event Action? EndReached;

    /// <summary>Whether the newest line is in view, or comes into it.</summary>
    public bool isAtEnd { get; private set; } = true;

    private bool isNearStart => offset.y <= size.y;

    public void SetInfo(Conversation talk)
    {
        if (talk.room != this.talk.room)
        {
            (first, isAtEnd) = (null, true);
            heights.Clear();
        }
        isAtEnd |= talk.last is { isOnWay: true } own && own != newest;
        (this.talk, newest) = (talk, talk.last);
        before = talk.CountBefore(first);
        if (before > 0 && isNearStart) ShowEarlier();
        else
        {
            if (before < 0) before = int.Max(0, talk.lines.Count - Page);
            Show();
        }
        FollowEnd();
    }

    /// <summary>In another width words break at other places.</summary>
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
        var look = (said.message, isLater, isFirst, said.refusal, ShownThing.Find(said.message)?.title);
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
        SetItems<LineComponent>(talk.lines.Count - before, Fill);
        window?.UpdateLayout();
    }

    /// <summary>Shows some of the lines before the first that is there, and moves nothing else.</summary>
    private void ShowEarlier()
    {
        var height = contentSize.y;
        before = int.Max(0, before - Page);
        Show();
        GrowAbove(contentSize.y - height);
    }

    /// <summary>Brings new lines into view, also in a smaller window, unless the player has scrolled up.</summary>
    private void FollowEnd()
    {
        var end = contentSize.y - size.y;
        if (end == lastEnd) isAtEnd = end - offset.y < Near;
        else if (isAtEnd) normalizedPosition = default;
        lastEnd = end;
    }

    private void Fill(LineComponent part, int row)
    {
        var (said, isLater, isFirst) = Find(row);
        part.SetInfo(said, isLater, isFirst);
    }

    private (ChatLine said, bool isLater, bool isFirst) Find(int row)
    {
        var (said, last) = (talk.lines[before + row], talk.lines.ElementAtOrDefault(before + row - 1));
        var isLater = last == null || said.message.ts - last.message.ts > Silence;
        return (said, isLater, isLater || last!.message.senderId != said.message.senderId);
    }
}
