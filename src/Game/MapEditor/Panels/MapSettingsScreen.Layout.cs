/*
 * Builds the controls of the map settings and arranges them in a popup, with the look of the map
 * in one column and the win modes, symmetry and grid in the other. Nothing is connected or
 * selected here: OnInit adds the callbacks and ShowState fills in the current values. The order of
 * the items matters, because those methods translate between positions and values.
 */
using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.MapEditor.Panels;

public sealed partial class MapSettingsScreen
{
    private const float Width = 1100, ColumnWidth = 400, WayWidth = 200;

    private VariantsComponent country = null!, season = null!, light = null!, weather = null!, sides = null!;
    private CheckboxComponent grid = null!;
    private CheckboxComponent[] wins = [];
    private ButtonComponent empty = null!, photo = null!, record = null!, done = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        country = Choice();
        // The callbacks cast the chosen index straight to MapSeason, and likewise to MapLight
        // below, so the items must follow the numeric order of these enums.
        season = Choice("Look|Summer", "Look|Winter");
        light = Choice("Look|Day", "Look|Night");
        weather = Choice();
        // Keeps the order of Symmetry.all, into which the callback indexes.
        sides = Choice([.. Symmetry.all.Select(symmetry => (LocalizationKey)$"Editor|Sides{symmetry.name}")]);
        grid = ui.Checkbox("Editor|Grid");
        // The titles depend on the map's header, so OnParametersPass must have run before the
        // layout is built.
        wins = [.. ways.Select(mode => ui.Checkbox(TitleOf(mode)))];
        empty = ui.Button("Editor|Empty");
        photo = ui.Button("Editor|Photo");
        record = ui.Button("Editor|Record");
        record.active = Application.isDeveloper;
        done = ui.NextButton("Options|Done");
        ui.Popup(Width,
            ui.Text("Editor|WholeMap", TextRole.Heading),
            ui.Columns(ColumnWidth,
                ui.Column(Named("Editor|Country", country), Named("Options|Season", season), Named("Options|Light", light),
                    Named("Options|Weather", weather)),
                ui.Column(ui.Text("Editor|Ways", TextRole.Strong), ui.Grid(WayWidth, wins), Named("Editor|Sides", sides), grid,
                    ui.Text("Editor|Keys", TextRole.Small))),
            ui.Centered(empty, photo, record, done));
        ui.Module(new BackgroundCloseable());

        VariantsComponent Choice(params LocalizationKey[] items)
        {
            var choice = ui.Variants(() => [.. items.Select(item => Localization.Get(item))]);
            choice.repeatAfterBorder = true;
            return choice;
        }

        Group Named(LocalizationKey name, VariantsComponent choice)
        {
            var group = ui.Column(ui.Text(name, TextRole.Strong), choice);
            group.layout = LineLayout.Column(4);
            return group;
        }
    }
}
