/*
 * Lays out the list of rooms and defines the button that stands for one entry in it. BuildLayout
 * creates the number button, to which OnInit later gives its callback, and places the list behind
 * a notice for the empty state. Each JoinRoomButtonComponent is filled by one of two SetInfo
 * methods, either from a room the server reported or from friends who share a room. Both set the
 * same controls and end by setting a callback that joins that room.
 */
using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class RoomsScreen
{
    private const float MinColumnWidth = 350;

    private readonly BattleModeGroupItemComponent own = new() { isEssential = true };
    /// <summary>
    /// RoomsScreen.Show adds items as JoinRoomButtonComponent, so the template has to create that
    /// type.
    /// </summary>
    private readonly ListComponent rooms = new() { template = () => new JoinRoomButtonComponent() };
    private readonly EmptyPageComponent nobody = new("waiting/door", "Rooms|Nobody") { isPainted = false };
    /// <summary>
    /// Null until BuildLayout has run, which must therefore happen before OnInit sets the callback.
    /// </summary>
    private ButtonComponent number = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        number = ui.Button("Rooms|Enter", "icon/key");
        // The notice and the list share one place in the stack; Show makes the notice active only
        // while the list is empty.
        ui.Page("Rooms|Title", ui.Columns(MinColumnWidth, own,
            ui.Panel(ui.Text("Rooms|Open", TextRole.Heading), ui.Stack(nobody, ui.Scroll(rooms)).Grow(), number.Align(Align.Stretch))))
            .Back(new BackButtonComponent()).Corner(ui.Text("MainMenu|ForFun", TextRole.Strong).Align(Align.Center));
    }
}

/// <summary>A button to join a room, as a player or as a spectator.</summary>
internal sealed class JoinRoomButtonComponent : ButtonComponent
{
    private const float FaceSize = 64, MapWidth = 120, MapHeight = 70, WidthForMap = 380;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly PremiumUsernameComponent host = new() { role = TextRole.Heading };
    private readonly TextComponent status = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly MapPictureComponent map = new();
    /// <summary>
    /// The map shown at present. It is null for friends' entries and for maps that aren't found,
    /// and then the picture stays hidden.
    /// </summary>
    private MapHeader? header;

    public JoinRoomButtonComponent()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Row(Theme.gap);
        padding = (14, 10, 14, 18);
        Add(avatar.Size(FaceSize, FaceSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(host);
        texts.Add(status);
        Add(map.Size(MapWidth, MapHeight).Align(Align.Center));
    }

    public override string description => $"room \"{host.text}\"";

    /// <summary>Hides the map if there is little space, since the texts are more important.</summary>
    protected override void ArrangeParts()
    {
        // Decided before the base class arranges the parts, so the texts can use the space of a
        // hidden map. A width of exactly 380 still shows it.
        map.active = header != null && size.x >= WidthForMap;
        base.ArrangeParts();
    }

    public void SetInfo(Pictures pictures, OpenRoomsTO.RoomTO room)
    {
        avatar.SetInfo(room.hostAvatarIndex, room.hostAvatarBorderIndex);
        host.SetInfo(room.hostName, room.hostPremiumFlag);
        // The order decides: a match in progress is reported as such even if seats are free, and
        // "full" remains for a waiting room without seats.
        if (room.isPlaying) status.SetText("Room|Playing");
        else if (room.freeSeats > 0) status.SetText("Room|SeatsFree", room.freeSeats);
        else status.SetText("Rooms|Full");
        var known = DatabaseManager.instance.matches.FindMap(room.mapId);
        if (Utilities.Set(ref header, known) && header != null) map.SetMap(pictures, header); // the same picture would flicker if set again
        // A room without free seats is entered as a spectator. With 2 free seats watches is false,
        // with 0 it is true.
        SetCallback(() => CustomRoomScreen.Join($"{room.roomId}", watches: room.freeSeats == 0));
    }

    /// <summary>Shows the friends in a room in which the player can get a seat.</summary>
    public void SetInfo(UserProfile[] friends)
    {
        // The array must hold at least one friend, and all of them must be in the same room, as
        // the groups made in RoomsScreen.Show are. The first one supplies the avatar, the premium
        // look and the room to join.
        var friend = friends[0];
        avatar.SetInfo(friend);
        host.SetInfo(string.Join(", ", friends.Select(each => PremiumUsernameComponent.GetCaption(each.userName))), friend.premium.IsActive());
        status.SetText("Rooms|Friend");
        // Clears a map left from an earlier use of this button, so that ArrangeParts hides the
        // picture.
        header = null;
        SetCallback(() => CustomRoomScreen.Join($"{friend.openRoom}"));
    }
}
