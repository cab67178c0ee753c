using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Matches;

public sealed partial class Match2x2PopupScreen
{
    private const float Width = 760, DoorWidth = 300, DoorHeight = 120;

    private readonly TextComponent title = new() { role = TextRole.Heading };
    private readonly Match2x2HeroesComponent heroes = new();
    private PresentFriendsComponent friends = null!;
    private ButtonComponent playWithFriend = null!, playWithRandom = null!;

    /// <summary>What there is to see before the player is with a friend.</summary>
    private WindowObject doors = null!;
    private BackgroundCloseable background = null!;

    protected override void BuildLayout(Ui ui)
    {
        friends = new(_ => true, friend => Invite(friend.serverUserId)) { active = false };
        playWithFriend = ui.Button("Teams|Friend", "icon/allies").MinHeight(DoorHeight).Align(Align.Stretch);
        playWithRandom = ui.NextButton("Teams|Anybody", "icon/sword").MinHeight(DoorHeight).Align(Align.Stretch);
        doors = ui.Columns(DoorWidth, playWithFriend, playWithRandom);
        ui.Popup(Width, title, doors, friends, heroes);
        background = ui.Module(new BackgroundCloseable());
    }
}
