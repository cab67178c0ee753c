/*
 * Builds the page around a BoostersComponent, which places the play button below its basket, while
 * the field keeps a reference to that button.
 */
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class BoostersSelectionScreen
{
    private ButtonComponent play = null!;

    protected override void BuildLayout(Ui ui)
    {
        var boosters = new BoostersComponent(play = ui.NextButton("Match|Play", "icon/sword"));
        ui.Page("Booster|Title", boosters).Back(new BackButtonComponent());
    }
}
