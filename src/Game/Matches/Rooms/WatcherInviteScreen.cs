using Stage.Windows;
using Stage.Windows.Modules;
using VL2.Managers.Rooms;
using VL2.UI;

namespace VL2.Matches;

/// <summary>Lets somebody in a room ask friends to come and look on.</summary>
public sealed class WatcherInviteScreen : Container
{
    private const float Width = 640;

    private Room room = null!;

    public void OnParametersPass(Room room) => this.room = room;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("Room|WatcherTitle", TextRole.Heading), new PresentFriendsComponent(friend => !room.Has(friend.serverUserId), friend =>
        {
            room.InviteToWatch(friend.serverUserId);
            Hide();
        }));
        ui.Module(new BackgroundCloseable());
    }
}
