using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.People;

namespace VL2.Chat;

/// <summary>Replaces the input field in chats with bot friends: explains that they can't be answered, and has a button to visit them.</summary>
internal sealed class VisitBotFriendComponent : WindowComponent
{
    private readonly TextComponent words = new() { role = TextRole.Strong };

    public VisitBotFriendComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        words.SetText("Chat|OnlyTalks");
        visit.SetText("Chat|Visit");
        Add(new PanelComponent(PanelKind.Wood) { padding = (Theme.gap, 8, Theme.gap, 14) }.Grow().Align(Align.Stretch, Align.Center)).Add(words);
        Add(visit.Align(Align.Center));
    }

    public ButtonComponent visit { get; } = new() { kind = ButtonKind.Next };

    public void SetInfo(Conversation conversation)
    {
        active = conversation.isOneSided;
        if (active) visit.SetCallback(() => ProfilePopupScreen.Open(conversation.companion!.userId));
    }
}
