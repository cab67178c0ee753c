using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Matches;

public sealed partial class MatchOptionsScreen
{
    private const float Width = 1180, ColumnWidth = 400, Indent = 50;

    private readonly VariantsComponent season = new() { goesRound = true }, light = new() { goesRound = true },
        weather = new() { goesRound = true };
    private ButtonComponent done = null!;

    protected override void BuildLayout(Ui ui)
    {
        var look = ui.Column(
            Choice("Options|Season", season, "Look|Summer", "Look|Winter"),
            Choice("Options|Light", light, "Look|Day", "Look|Night"),
            Choice("Options|Weather", weather),
            ui.Column(others));
        ui.Popup(Width,
            ui.Text("Options|Title", TextRole.Heading),
            ui.Columns(ColumnWidth, look, ui.Column([.. offered.Select(Switch)])),
            ui.Centered(done = ui.NextButton("Options|Done")));
        ui.Module(new BackgroundCloseable());

        Group Choice(LocalizationKey name, VariantsComponent choice, params LocalizationKey[] items)
        {
            choice.SetItems([.. items.Select(item => Localization.Get(item))]);
            var group = ui.Column(ui.Text(name, TextRole.Strong), choice);
            group.layout = LineLayout.Column(4);
            return group;
        }

        Group Switch(SpecialRule rule)
            => ui.Column(ui.Checkbox(rule.title), ui.Text(rule.text, TextRole.Small).Margin((Indent, -Theme.gap, 0, 0)));
    }
}
