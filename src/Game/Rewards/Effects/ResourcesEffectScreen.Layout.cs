using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Rewards;

public sealed partial class ResourcesEffectScreen
{
    protected override void BuildLayout(Ui ui)
    {
        ui.Root(new ResourcesPanelModule().Align(Align.End, Align.Start).Margin(Theme.screenMargin)); // where no window has counters
        ui.Root(new ResourcesComponent());
    }
}
