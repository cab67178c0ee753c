using System.Globalization;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Chat;
using VL2.Managers.Rooms;
using VL2.Online;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class CustomRoomScreen
{
    private const float SheetWidth = 360, PictureHeight = 170, SettingsHeight = 120;

    /// <summary>
    /// The share of the height that the seats take, the least height that they need, and the share of it with which they hide the map behind them.
    /// </summary>
    private const float SeatsShare = 0.4f, LeastSeats = 150, HiddenShare = 0.45f;

    /// <summary>The greatest height of the picture, in parts of the screen's width.</summary>
    private const float HighestPart = 0.5f;

    private readonly RoomDoorComponent door = new();
    private readonly SofaComponent sofa = new(places: 0) { tellsOfPads = false, hasBoard = true };
    private readonly WatchersComponent watchers = new();
    private readonly ReadyButtonComponent ready = new();
    private PlayerSlotsComponent seats = null!;
    private MapPictureComponent picture = null!;
    private RoomSheetComponent sheet = null!;
    private PageComponent page = null!;

    protected override void BuildLayout(Ui ui)
    {
        var seatsHeight = MathF.Max(LeastSeats, SeatsShare * MathF.Min(WindowSystem.screen.height, HighestPart * WindowSystem.screen.width));
        seats = new() { rowHeight = seatsHeight };
        picture = new() { covered = 0.75f * HiddenShare * seatsHeight };
        sheet = new(pictures);
        var back = new BackButtonComponent { behaviour = { action = BackAction.None } };
        back.SetCallback(AskToLeave);
        page = ui.Page("Room|Title", ui.Row(
            ui.Stack(picture.MinHeight(PictureHeight).Margin((0, 0, 0, (1 - HiddenShare) * seatsHeight)),
                sofa.Margin(Theme.smallGap + Theme.line).Align(Align.Center, Align.Start),
                seats.MinHeight(seatsHeight).Align(Align.Stretch)).Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(ui.Column(sheet, watchers)) { mostWanted = SettingsHeight, makesFit = true }.Grow(),
                ready.Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch))
            .MaxHeight(HighestPart * WindowSystem.screen.width).Align(Align.Stretch, Align.Start))
            .Back(back).Corner(door).Corner(new ChatButtonComponent());
    }
}

/// <summary>Tells how others find a room: its number, a link to it that a press copies, and whether everybody can come or only friends.</summary>
internal sealed class RoomDoorComponent : WindowComponent
{
    private readonly ButtonComponent number = new(), door = new();
    private Room room = null!;

    public RoomDoorComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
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

    /// <summary>Writes the number in groups of three, so that it can be read out to somebody.</summary>
    private static string Write(string number) => string.Join('\u00a0', number.Chunk(3).Select(digits => new string(digits)));

    /// <summary>Copies the link. It has the number, too, for whoever can only write it.</summary>
    private void Copy() => LinkTip.Copy(number, LinkedPage.Room, long.Parse(room.id, CultureInfo.InvariantCulture));
}
