using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class BoostersSelectionScreen
{
    protected override void BuildLayout(Ui ui)
    {
        var battle = ui.NextButton("Match|Play", "icon/sword", Tag.Tag1);
        var content = ui.Column(new BoostersComponent().Grow(), ui.Centered(battle));
        content.layout = new LineLayout(true, Theme.smallGap);
        ui.Page("Booster|Title", content).Back(new BackButtonComponent());
    }
}
