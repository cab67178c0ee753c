using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class MapScreen
{
    private const float PictureHeight = 160, SheetWidth = 310, SeatWidth = 150;

    /// <summary>Where the interface is large, who plays can be scrolled, so that the way into the battle stays in view.</summary>
    private const float SeatsHeight = 100;

    protected override void BuildLayout(Ui ui)
        => ui.Page(default, ui.Row(
            ui.Column(
                new MapPictureComponent().MinHeight(PictureHeight).Grow(),
                new RulesComponent())
            .Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(ui.Column(
                    ui.Text(Tag.Tag1),
                    ui.Spacer(),
                    new ListComponent { template = () => new SeatComponent(), layout = new GridLayout(SeatWidth, Theme.gap, mostColumns: 2) },
                    ui.Spacer()))
                { mostWanted = SeatsHeight }.Grow(),
                ui.Column(
                    ui.Text("Map|Complexity", TextRole.Small),
                    ui.Variants(Tag.Tag3, [.. complexities.Select(complexity => Localization.Get($"Complexity|{complexity}"))])),
                ui.NextButton("Map|Play", tag: Tag.Tag2).Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch)))
            .Back(new BackButtonComponent());
}
