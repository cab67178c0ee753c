using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database.Map;
using VL2.Managers.Rooms;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Matches;

/// <summary>Lets the host of a room choose who shall come to a free seat.</summary>
public sealed class CustomSlotInviteScreen : Container
{
    private const float Width = 760, ComputerWidth = 150, FriendWidth = 200;

    private readonly ListComponent friends = new() { template = () => new FriendButtonComponent(), layout = new GridLayout(FriendWidth, Theme.smallGap) };
    private readonly TextComponent friendsTitle = new() { role = TextRole.Strong };

    private Room room = null!;
    private int index;

    public void OnParametersPass(Room room, int index) => (this.room, this.index) = (room, index);

    public override void OnInit()
    {
        base.OnInit();
        room.onUpdate += OnUpdate;
        FriendsManager.onChanged += ShowFriends;
        ShowFriends();
    }

    protected override void BuildLayout(Ui ui)
    {
        var computers = ui.Grid(ComputerWidth, [.. MapPointsModule.complexityTypes.Select(strength =>
        {
            var button = ui.Button($"Complexity|{strength}", "icon/clockwork");
            button.SetCallback(() => Choose(() => room.InviteBot(strength, index)));
            return button.Align(Align.Stretch);
        })]);
        ui.Popup(Width, ui.Text("Room|InviteTitle", TextRole.Heading), friendsTitle, friends, ui.Text("Room|Computer", TextRole.Strong), computers,
            ui.Text("Room|Here", TextRole.Small), ui.Text("Room|Elsewhere", TextRole.Small));
        ui.Module(new BackgroundCloseable());
    }

    protected override void OnDestroyed()
    {
        room.onUpdate -= OnUpdate;
        FriendsManager.onChanged -= ShowFriends;
        base.OnDestroyed();
    }

    /// <summary>Those who have the game open and aren't here yet.</summary>
    private void ShowFriends()
    {
        UserProfile[] present = [.. FriendsManager.GetList()
            .Where(friend => friend is { isFriend: true, state: not OnlineState.Offline } and not BotProfile && !room.Has(friend.serverUserId)).OrderBy(friend => friend.state)];
        friendsTitle.SetText(present.Length > 0 ? "Room|Friends" : "Room|NoFriends");
        friends.active = present.Length > 0;
        friends.Fill<FriendButtonComponent>(present.Length, (button, i) =>
        {
            button.SetInfo(present[i]);
            button.SetCallback(() => Choose(() => room.SendInvite(present[i].serverUserId, index)));
        });
    }

    private void Choose(Action invite)
    {
        invite();
        Hide();
    }

    /// <summary>Somebody can come by themselves meanwhile.</summary>
    private void OnUpdate()
    {
        if (!room.IsHost() || room.slots.ElementAtOrDefault(index) is not { isFree: true }) Hide();
    }
}
