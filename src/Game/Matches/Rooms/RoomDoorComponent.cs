using System.Globalization;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers.Rooms;
using VL2.Online;

namespace VL2.Matches;

/// <summary>How others find a room: its number, a link to it that a press copies, and whether everybody can come or only friends.</summary>
internal sealed class RoomDoorComponent : WindowComponent
{
    private readonly ButtonComponent number = new(), door = new();
    private Room room = null!;

    public RoomDoorComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(number);
        Add(door);
        number.SetIcon("icon/copy");
        number.SetCallback(Copy);
        door.SetCallback(() => room.SetOpen(!room.matchingResult.room!.isOpen));
        door.excuse = () => Tips.Explain(door, "Room|HostChooses", room.hostName);
    }

    public void SetInfo(Room room)
    {
        this.room = room;
        number.SetValue(Write(room.id));
        var isOpen = room.matchingResult.room!.isOpen;
        door.SetIcon(isOpen ? "icon/home" : "icon/lock");
        door.SetText(isOpen ? "Room|Open" : "Room|OnlyFriends");
        door.SetEnabledState(room.IsHost());
    }

    /// <summary>In groups of three: so it can be read out to somebody.</summary>
    private static string Write(string number) => string.Join('\u00a0', number.Chunk(3).Select(digits => new string(digits)));

    /// <summary>The link has the number, too, for whoever can only write it.</summary>
    private void Copy() => LinkTip.Copy(number, LinkedPage.Room, long.Parse(room.id, CultureInfo.InvariantCulture));
}
