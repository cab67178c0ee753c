using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Chat;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class CustomRoomScreen
{
    private const float SheetWidth = 360, PictureHeight = 170, SettingsHeight = 120;

    /// <summary>Those who play stand before the map, and hide so much of it.</summary>
    private const float SeatsShare = 0.4f, LeastSeats = 150, HiddenShare = 0.45f;

    /// <summary>For the width of the screen: the picture of a map isn't higher.</summary>
    private const float HighestPart = 0.5f;

    private readonly RoomDoorComponent door = new();
    private readonly SofaComponent sofa = new(places: 1) { tellsOfPads = false };
    private PlayerSlotsComponent seats = null!;
    private readonly WatchersComponent watchers = new();
    private readonly ReadyButtonComponent ready = new();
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
                seats.MinHeight(seatsHeight).Align(Align.Stretch)).Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(ui.Column(sheet, watchers)) { mostWanted = SettingsHeight, makesFit = true }.Grow(),
                ready.Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch))
            .MaxHeight(HighestPart * WindowSystem.screen.width).Align(Align.Stretch, Align.Start))
            .Back(back).Corner(sofa.Align(Align.Center)).Corner(door).Corner(new ChatButtonComponent());
    }
}
