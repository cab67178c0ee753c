using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Matches;

public sealed partial class MatchOptionsScreen
{
    private const float Width = 620, WeatherWidth = 360, Indent = 50;

    protected override void BuildLayout(Ui ui)
    {
        var title = ui.Text("Options|Title", TextRole.Heading);
        var weather = ui.Row(
            ui.Text("Options|Weather").Grow(),
            ui.Variants(Tag.None, [.. weathers.Select(weather => Localization.Get(MatchOptions.GetTitle(map, weather)))]).Width(WeatherWidth));
        var morale = Switch("Options|ManualMorale", "Options|ManualMoraleText", Tag.Tag1);
        var end = Switch("Options|NoSuddenDeath", "Options|NoSuddenDeathText", Tag.Tag2);
        morale.active = MatchOptions.offersManualMorale;
        end.active = MatchOptions.OffersNoSuddenDeath(map);
        ui.Popup(Width, title, weather, morale, end, ui.Centered(ui.NextButton("Options|Done", tag: Tag.Tag3)));
        ui.Module(new BackgroundCloseable());

        Group Switch(LocalizationKey key, LocalizationKey explanation, Tag tag)
            => ui.Column(ui.Checkbox(key, tag), ui.Text(explanation, TextRole.Small).Margin((Indent, -Theme.gap, 0, 0)));
    }
}
