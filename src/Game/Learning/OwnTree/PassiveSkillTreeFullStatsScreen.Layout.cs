using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;

namespace VL2.Learning;

public sealed partial class PassiveSkillTreeFullStatsScreen
{
    private const float Width = 920;

    private ButtonComponent anew = null!, close = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, new StatItemsComponent(), ui.Centered(anew = ui.Button("Learning|Anew"), close = ui.NextButton("Common|Ok")));
        ui.Module(new BackgroundCloseable());
    }
}
