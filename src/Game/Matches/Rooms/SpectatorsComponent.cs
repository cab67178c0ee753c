using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.People;
using VL2.UI;

namespace VL2.Matches;

/// <summary>Shows the spectators of a room, and lets the player switch between playing and watching.</summary>
internal sealed class SpectatorsComponent : WindowComponent
{
    private const float NameWidth = 110;

    private readonly ListComponent names = new()
    {
        template = () => new ButtonComponent { label = { role = TextRole.Badge } }, layout = new GridLayout(NameWidth, Theme.smallGap),
    };
    private readonly TextComponent title = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly ButtonComponent change = new() { label = { role = TextRole.Badge } };
    private readonly ButtonComponent invite = new() { label = { role = TextRole.Badge } };
    private Room room = null!;

    public SpectatorsComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        line.Add(title.Grow().Align(Align.Center));
        line.Add(invite);
        line.Add(change);
        invite.SetCallback(() => WindowSystem.Show<SpectatorInviteScreen>(screen => screen.OnParametersPass(room)));
        Add(names);
        change.SetCallback(Change);
        change.explainDisabled = () => Tips.Explain(change, "Room|AllTaken", room.hostName);
    }

    private bool isWatching => room.IsSpectator(room.userId);

    public void SetInfo(Room room)
    {
        this.room = room;
        var watchers = room.matchingResult.spectators;
        title.active = watchers.Length > 0;
        title.SetText("Room|Watchers", watchers.Length);
        change.Grow(title.active ? 0 : 1);
        invite.Grow(title.active ? 0 : 1);
        invite.SetText(title.active ? default : "Room|InviteWatcher"); // beside the number of spectators, the icon needs no text
        invite.SetIcon(title.active ? "icon/eye" : default);
        change.SetText(isWatching ? "Room|PlayAlong" : "Room|Watch");
        change.SetEnabledState(!isWatching || room.FindSeatForWatcher() >= 0);
        names.active = watchers.Length > 0;
        names.Fill<ButtonComponent>(watchers.Length, (button, index) =>
        {
            button.SetText(() => room.FindName(watchers[index].id));
            button.SetIcon(watchers[index] == room.watchingHost && watchers[index].isReady ? "icon/check" : default);
            button.SetCallback(() => Press(watchers[index]));
        });
    }

    /// <summary>Switches between playing and watching. A new spectator also starts to watch the running match, if there is one.</summary>
    private void Change()
    {
        if (isWatching) room.MoveToSlot(room.userId, room.FindSeatForWatcher());
        else
        {
            room.MoveToSpectator(room.userId);
            if (room.matchingResult.room!.matchId is not 0 and var match) MatchLauncher.Watch(HomeScreen.current!.pictures, new() { roomId = match });
        }
    }

    private void Press(Matching.SpectatorConnectionInfo watcher)
    {
        if (room.IsHost() && watcher.id != room.userId) WindowSystem.Show<RoomMemberScreen>(screen => screen.OnParametersPass(room, watcher.id));
        else ProfilePopupScreen.Open(watcher.id);
    }
}

/// <summary>Invites friends to a room as spectators.</summary>
public sealed class SpectatorInviteScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "WatcherInviteScreen";

    private const float Width = 640;

    private Room room = null!;

    public void OnParametersPass(Room room) => this.room = room;

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Room|WatcherTitle", TextRole.Heading), new OnlineFriendsComponent(friend => !room.Has(friend.serverUserId), friend =>
        {
            room.InviteToWatch(friend.serverUserId);
            Hide();
        }));
        ui.Module(new BackgroundCloseable());
    }
}
