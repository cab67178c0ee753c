using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Trophies;

public sealed partial class ThingsScreen
{
    private const float NarrowestColumn = 440, CellWidth = 92;

    private readonly ThingsSlotsComponent slots = new();
    private readonly ThingDetailsComponent details = new();
    private ListComponent list = null!;

    protected override void BuildLayout(Ui ui)
    {
        list = ui.Cards(CellWidth, () => new ThingItemComponent());
        ui.Page("Trophies|Title", ui.Columns(NarrowestColumn, ui.Column(slots, ui.Panel(details.Grow()).Grow()), list))
            .Back(new BackButtonComponent());
    }
}
