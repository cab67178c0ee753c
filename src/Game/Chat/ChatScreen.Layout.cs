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
