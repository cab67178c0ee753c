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
    /// The height of the seats as a share of the window's height, their least height, and the share of their height that covers the map.
    /// </summary>
    private const float SeatsShare = 0.4f, LeastSeats = 150, HiddenShare = 0.45f;

    /// <summary>The greatest height of the picture and the panel beside it, as a share of the screen's width.</summary>
    private const float HighestPart = 0.5f;

    private readonly RoomNumberComponent roomNumber = new();
    private readonly LocalPlayersComponent localPlayers = new(places: 0) { tellsOfPads = false, hasBoard = true };
    private readonly SpectatorsComponent spectators = new();
    private readonly ReadyButtonComponent ready = new();
    private PlayerSlotsComponent seats = null!;
    private MapPictureComponent picture = null!;
    private RoomSettingsComponent settings = null!;
    private PageComponent page = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        var seatsHeight = MathF.Max(LeastSeats, SeatsShare * MathF.Min(WindowSystem.screen.height, HighestPart * WindowSystem.screen.width));
        seats = new() { rowHeight = seatsHeight };
        picture = new() { covered = 0.75f * HiddenShare * seatsHeight };
        settings = new(pictures);
        var back = new BackButtonComponent { behaviour = { action = BackAction.None } };
        back.SetCallback(AskToLeave);
        page = ui.Page("Room|Title", ui.Row(
            ui.Stack(picture.MinHeight(PictureHeight).Margin((0, 0, 0, (1 - HiddenShare) * seatsHeight)),
                localPlayers.Margin(Theme.smallGap + Theme.line).Align(Align.Center, Align.Start),
                seats.MinHeight(seatsHeight).Align(Align.Stretch)).Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(ui.Column(settings, spectators)) { maxPreferredHeight = SettingsHeight, shrinksToFit = true }.Grow(),
                ready.Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch))
            .MaxHeight(HighestPart * WindowSystem.screen.width).Align(Align.Stretch, Align.Start))
            .Back(back).Corner(roomNumber).Corner(new ChatButtonComponent());
    }
}

/// <summary>
/// Shows the number of a room, and whether the room is listed for everybody or only for friends. A press on the number copies a link to the room.
/// </summary>
internal sealed class RoomNumberComponent : WindowComponent
{
    private readonly ButtonComponent number = new(), visibility = new();
    private Room room = null!;

    public RoomNumberComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(number);
        Add(visibility);
        number.SetIcon("icon/copy");
        number.SetCallback(Copy);
        visibility.SetCallback(() => room.SetOpen(!room.matchingResult.room!.isOpen));
        visibility.explainDisabled = () => Tips.Explain(visibility, "Room|HostChooses", room.hostName);
    }

    public void SetInfo(Room room)
    {
        this.room = room;
        number.SetValue(Write(room.id));
        var isOpen = room.matchingResult.room!.isOpen;
        visibility.SetIcon(isOpen ? "icon/home" : "icon/lock");
        visibility.SetText(isOpen ? "Room|Open" : "Room|OnlyFriends");
        visibility.SetEnabledState(room.IsHost());
    }

    /// <summary>Returns the number in groups of three digits, so that it can be read out.</summary>
    private static string Write(string number) => string.Join('\u00a0', number.Chunk(3).Select(digits => new string(digits)));

    /// <summary>Copies a link to the room.</summary>
    private void Copy() => LinkCopier.Copy(number, LinkTarget.Room, long.Parse(room.id, CultureInfo.InvariantCulture));
}
