using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Matches;

public sealed partial class Match2x2PopupScreen
{
    private const float Width = 760, DoorWidth = 300, DoorHeight = 120;

    private readonly TextComponent answer = new() { role = TextRole.Strong, showOnStart = false };
    private PresentFriendsComponent friends = null!;
    private ButtonComponent playWithFriend = null!, playWithRandom = null!;

    protected override void BuildLayout(Ui ui)
    {
        friends = new(_ => true, Invite) { showOnStart = false };
        playWithFriend = ui.Button("Teams|Friend", "icon/allies").MinHeight(DoorHeight).Align(Align.Stretch);
        playWithRandom = ui.NextButton("Teams|Anybody", "icon/sword").MinHeight(DoorHeight).Align(Align.Stretch);
        ui.Popup(Width, ui.Text("Teams|Title", TextRole.Heading), ui.Columns(DoorWidth, playWithFriend, playWithRandom), friends, answer);
        ui.Module(new BackgroundCloseable());
    }
}
