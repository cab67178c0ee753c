using Stage.Windows;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class BoostersSelectionScreen
{
    protected override void BuildLayout(Ui ui)
    {
        var boosters = new BoostersComponent(ui.NextButton("Match|Play", "icon/sword", Tag.Tag1));
        ui.Page("Booster|Title", boosters).Back(new BackButtonComponent());
    }
}
