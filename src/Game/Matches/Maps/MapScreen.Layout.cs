using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class MapScreen
{
    private const float PictureHeight = 150, SheetWidth = 380, SeatWidth = 145, Portrait = 70, SmallPortrait = 48;

    /// <summary>Of two rows. Where the interface is large, only the story below them has to be scrolled.</summary>
    private const float SeatsHeight = 120;

    protected override void BuildLayout(Ui ui)
    {
        var portrait = map.players!.Length > 2 ? SmallPortrait : Portrait;
        var question = ui.Text("Map|Complexity", TextRole.Small);
        (question.maxLines, question.bestFit) = (1, true);
        ui.Page(default, ui.Row(
            ui.Column(
                new MapPictureComponent().MinHeight(PictureHeight).Grow(),
                new RulesComponent())
            .Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(ui.Column(
                    new ListComponent { template = () => new SeatComponent(portrait), layout = new GridLayout(SeatWidth, Theme.smallGap, mostColumns: 2) },
                    ui.Variants(Tag.Tag4),
                    ui.Text(Tag.Tag1)))
                { mostWanted = SeatsHeight }.Grow(),
                ui.Column(
                    ui.Row(question.Grow().Align(Align.Center), new MarksComponent().Margin((-Theme.smallGap, 0, 0, 0))).Margin((0, 0, 0, -Theme.smallGap)),
                    ui.Variants(Tag.Tag3, [.. complexities.Select(complexity => Localization.Get($"Complexity|{complexity}"))])),
                ui.NextButton("Map|Play", tag: Tag.Tag2).Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch)))
            .Back(new BackButtonComponent())
            .Corner(new SofaComponent(map.players!.Count(place => !place.botOnly)).Align(Align.Center))
            .Corner(ui.Button(default, "icon/options", Tag.Tag5));
    }
}
