using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.MapEditor;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class MapScreen
{
    private const float PictureHeight = 150, SheetWidth = 400, SeatWidth = 145, Portrait = 74, SmallPortrait = 48, StoryHeight = 72;

    /// <summary>For the width of the screen: the picture of a map isn't higher, and the sheet beside it ends with it.</summary>
    private const float HighestPart = 0.485f;

    /// <summary>Of two rows. Where the interface is large, only the rules below them have to be scrolled.</summary>
    private const float SeatsHeight = 120;

    /// <summary>On lower screens two sit beside each other.</summary>
    private const float HighScreen = 620;

    private readonly ShareButtonComponent share = new();
    private ButtonComponent change = null!, copy = null!, file = null!, remove = null!, play = null!, options = null!;
    private TextComponent story = null!;
    private VariantsComponent complexity = null!, teams = null!;

    protected override void BuildLayout(Ui ui)
    {
        var (portrait, seatsInRow) = map.players!.Length > 3 ? (SmallPortrait, 2) : (Portrait, WindowSystem.screen.height < HighScreen ? 2 : 1);
        var question = ui.Text("Map|Complexity", TextRole.Small);
        (question.maxLines, question.bestFit) = (1, true);
        story = ui.Text(default, TextRole.Strong);
        story.textAlign = TextAlign.Center;
        change = ui.Sign("icon/brush", "Editor|Change");
        change.active = map is { isWide: false, isForMany: false };
        copy = ui.Sign("icon/copy", "Editor|CopyIt");
        file = ui.Button(default, "icon/copy");
        remove = ui.Sign("icon/bin", "Map|Remove");
        (file.meaning, file.mostLines) = ("Map|CopyFile", 1);
        copy.active = file.active = remove.active = OwnLand.IsOwn(map);
        var settings = ui.Column(
            new ListComponent { template = () => new SeatComponent(portrait), layout = new GridLayout(SeatWidth, Theme.smallGap, seatsInRow) },
            new RulesComponent(),
            teams = ui.Variants(),
            file);
        settings.layout = new LineLayout(true, Theme.smallGap);
        ui.Page(default, ui.Row(
            ui.Stack(
                new MapPictureComponent { covered = StoryHeight }.MinHeight(PictureHeight),
                ui.Panel(PanelKind.Wood, story).Padding((Theme.gap, 4, Theme.gap, 12)).Margin(Theme.smallGap).Align(Align.Center, Align.End))
            .Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(settings) { mostWanted = SeatsHeight }.Grow(),
                ui.Column(
                    ui.Row(question.Grow().Align(Align.Center), new MarksComponent().Margin((-Theme.smallGap, 0, 0, 0)))
                    .Margin((0, 0, 0, -Theme.smallGap)),
                    complexity = ui.Variants([.. complexities.Select(complexity => Localization.Get($"Complexity|{complexity}"))])),
                ui.Row(change, copy, play = ui.NextButton("Map|Play").Grow().Align(Align.Stretch)).Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch))
            .MaxHeight(HighestPart * WindowSystem.screen.width).Align(Align.Stretch, Align.Start))
            .Back(new BackButtonComponent())
            .Corner(new SofaComponent(map.placesAtMachine).Align(Align.Center))
            .Corner(remove).Corner(share).Corner(options = ui.Sign("icon/options", "Options|Title"));
    }
}
