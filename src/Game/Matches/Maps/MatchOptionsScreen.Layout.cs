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

    protected override void BuildLayout(Ui ui)
    {
        var look = ui.Column(
            Choice("Options|Season", Tag.Tag1, "Look|Summer", "Look|Winter"),
            Choice("Options|Light", Tag.Tag2, "Look|Day", "Look|Night"),
            Choice("Options|Weather", Tag.Tag3),
            ui.Column(others));
        ui.Popup(Width,
            ui.Text("Options|Title", TextRole.Heading),
            ui.Columns(ColumnWidth, look, ui.Column([.. offered.Select(Switch)])),
            ui.Centered(ui.NextButton("Options|Done", tag: Tag.Tag4)));
        ui.Module(new BackgroundCloseable());

        Group Choice(LocalizationKey name, Tag tag, params LocalizationKey[] items)
        {
            var choice = ui.Variants(tag, [.. items.Select(item => Localization.Get(item))]);
            choice.repeatAfterBorder = true;
            var group = ui.Column(ui.Text(name, TextRole.Strong), choice);
            group.layout = new LineLayout(true, 4);
            return group;
        }

        Group Switch(SpecialRule rule)
            => ui.Column(ui.Checkbox(rule.title), ui.Text(rule.text, TextRole.Small).Margin((Indent, -Theme.gap, 0, 0)));
    }
}
