using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace VL2.Chat;

/// <summary>Asks with whom the player wants to share something.</summary>
public sealed class ShareScreen : Container
{
    private const float Width = 460, MaxHeight = 360;

    private string text = "";

    /// <param name="text">The message that links to the shared object: see <see cref="ChatCommand"/>.</param>
    public static void Open(string text) => WindowSystem.Show<ShareScreen>(screen => screen.text = text);

    public override void OnInit()
    {
        base.OnInit();
        var conversations = Get<ConversationListComponent>()!;
        conversations.Chosen += Send;
        conversations.SetInfo("");
        ChatManager.instance.RequestFriends();
        this.WhileShown(() => ChatManager.instance.Changed += Refresh, () => ChatManager.instance.Changed -= Refresh);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Chat|ShowTo", TextRole.Heading), new ConversationListComponent { onlyWritable = true }.MaxHeight(MaxHeight),
            new BackButtonComponent());
        ui.Module(new BackgroundCloseable());
    }

    private void Refresh() => Get<ConversationListComponent>()!.SetInfo("");

    private void Send(string room)
    {
        ChatManager.instance.Send(room, text);
        Hide();
        WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Chat|Shown"));
    }
}
