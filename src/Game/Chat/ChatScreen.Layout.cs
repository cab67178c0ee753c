using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Chat;

public sealed partial class ChatScreen
{
    private readonly ConversationsComponent conversations = new();
    private readonly TalkComponent talk = new();
    private readonly CheckboxComponent quiet = new();

    protected override void BuildLayout(Ui ui)
        => ui.Page("Chat|Title", new TwoSidesComponent(conversations, talk)).Back(new BackButtonComponent()).Corner(quiet.Align(Align.Center));
}

/// <summary>Shows with whom the player can talk, beside what is said. In narrow windows only their faces are left, so that words have room.</summary>
internal sealed class TwoSidesComponent : WindowComponent
{
    private const float Narrow = 980, Width = 330, FacesWidth = 104, LeastHeight = 300;

    private readonly ConversationsComponent conversations;

    public TwoSidesComponent(ConversationsComponent conversations, TalkComponent talk)
    {
        this.conversations = conversations;
        layout = new LineLayout(false, Theme.gap);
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
